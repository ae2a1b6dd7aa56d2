// Walls with holes for windows and doors. They are rendered after the holes and before the furniture.
#queue 1600
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
