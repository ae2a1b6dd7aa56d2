// Whoever fights. Where she is shown away from her arena, its air would hide her: then this switch is off.
uniform float BATTLEMAPSETTING = 1;
#define AIR BATTLEMAPSETTING
#use Figure
