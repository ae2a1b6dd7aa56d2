// Walls that windows and doors cut: after the holes, before all that stands in the room.
#queue 1600
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
