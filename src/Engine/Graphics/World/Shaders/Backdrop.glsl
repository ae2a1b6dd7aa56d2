// Scenery round a ground that is looked at from all sides.
#define BACKDROP
#use Toon
