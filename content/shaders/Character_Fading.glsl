// Whoever gives way to those behind her, from whole at a _Presence of 1 to nothing at 0.
uniform float BATTLEMAPSETTING = 1;
#define AIR BATTLEMAPSETTING
#define FADING
#use Figure
