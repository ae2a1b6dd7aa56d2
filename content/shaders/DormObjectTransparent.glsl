// Furniture that stands in the way fades with all others like it.
#define SMALL
#use Ghostly
uniform float _DormObjectAlpha = 1;
float opacity() { return _DormObjectAlpha; }
