// Solid things of the world.
#tag RenderType Opaque
#use Air
#use Model
#use Lit
#use Line
