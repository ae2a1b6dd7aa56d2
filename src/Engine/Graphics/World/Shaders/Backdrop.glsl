// Scenery around a stage on which the camera can turn to all sides.
#define BACKDROP
#use Toon
