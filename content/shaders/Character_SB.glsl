// Unit in battle. The switch turns off the fog, for units that are displayed outside the arena.
uniform float BATTLEMAPSETTING = 1;
#define AIR BATTLEMAPSETTING
#use Figure
