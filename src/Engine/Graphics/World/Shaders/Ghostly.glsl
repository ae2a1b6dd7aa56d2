// Base for transparent models. The shader that uses this file defines "float opacity()".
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
