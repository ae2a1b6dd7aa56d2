// What a room consists of and what stands in it.
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
