// Whoever lives in the world. Scenery is drawn before, so that those behind it can be shown through it.
#queue 2200
#tag RenderType Opaque
#use Air
#use Model
#use Lit
#use Line
