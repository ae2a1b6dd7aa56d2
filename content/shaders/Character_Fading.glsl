// Character that fades out to show what is behind it. _Presence is its opacity.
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
