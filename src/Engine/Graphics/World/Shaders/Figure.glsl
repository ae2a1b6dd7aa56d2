// Whoever lives in the world. Scenery is drawn before, so that those behind it can be shown through it.
#define SMALL
#queue 2200
#use Toon
