uniform float BATTLEMAPSETTING = 1;
#define AIR BATTLEMAPSETTING
#use Dissolve
