// Solid things of the world.
#tag RenderType Opaque
#use Model
#fragment
#use Air
#use Lit
#use Line
