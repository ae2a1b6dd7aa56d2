// Scenery outside of a room. It is rendered after the room and is visible only through openings in the walls.
#queue 2400
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
