// What lies outside of a room. It is drawn after the room, which hides most of it, and is seen where holes have made everything far away again.
#queue 2400
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
