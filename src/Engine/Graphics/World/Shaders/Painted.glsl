// Opaque models with an image on their upper side.
#define PAINTED
#use Toon
