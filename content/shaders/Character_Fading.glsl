// Whoever gives way to those behind her, from whole at a _Presence of 1 to nothing at 0.
uniform float BATTLEMAPSETTING = 1;
#define AIR BATTLEMAPSETTING
#define PHANTOM
#queue 3000
#blend alpha
#depth read write
#use Air
#use Model
#fragment
uniform float _Presence = 1;
float opacity() { return _Presence; }

#use Outermost
#use Lit
