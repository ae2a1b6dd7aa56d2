// Characters. They are rendered after the scenery, so that hidden characters can be shown through it.
#queue 2200
#tag RenderType Opaque
#use Air
#use Model
#use Lit
#use Line
