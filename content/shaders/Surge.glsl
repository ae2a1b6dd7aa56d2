// Water that an ultimate calls up.
#define SURGE
#queue 2300
#use Toon
