// Furniture in front of a character in the close view. All of it fades together.
#queue 3000
#blend alpha
#depth read write
#tag RenderType Transparent
uniform float _DormObjectAlpha = 1;
#define OPACITY _DormObjectAlpha
#use Air
#use Model
#use Plain
