// Rooms and furniture.
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
