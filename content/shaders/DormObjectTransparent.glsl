// Furniture that becomes transparent because it hides others. All such furniture has the same opacity.
#queue 3000
#blend alpha
#depth read write
#tag RenderType Transparent
uniform float _DormObjectAlpha = 1;
#define OPACITY _DormObjectAlpha
#use Air
#use Model
#use Plain
