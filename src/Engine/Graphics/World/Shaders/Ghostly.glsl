// Solid things that one can see through: a shader that uses this writes "float opacity()".
#define PHANTOM
#queue 3000
#blend alpha
#depth read write
#tag RenderType Transparent
#use Air
#use Model
#fragment
float opacity();
#use Lit
