// Solid things of the world.
#tag RenderType Opaque
vec3 ink(vec3 color) { return color * color * 0.30 + vec3(0.075, 0.045, 0.095); }
#use Air
#use Model
#use Lit
#use Line
