// A unit that becomes transparent because it hides others. _Presence is 1 for an opaque and 0 for an invisible unit.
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
