// Walls. They are rendered after their openings (see Hole.glsl) and before the objects in the room.
#queue 1600
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
