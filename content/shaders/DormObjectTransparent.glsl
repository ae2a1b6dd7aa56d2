// Furniture that stands in the way fades with all others like it.
#queue 3000
#blend alpha
#depth read write
#tag RenderType Transparent
uniform float _DormObjectAlpha = 1;
#define OPACITY _DormObjectAlpha
#use Air
#use Model
#use Plain
