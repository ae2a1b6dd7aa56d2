// Units in battle. BATTLEMAPSETTING is 1 in the arena. Elsewhere it is 0, because the fog of the arena would hide the unit.
uniform float BATTLEMAPSETTING = 1;
#define AIR BATTLEMAPSETTING
#use Figure
