// What a room consists of and what stands in it.
#tag RenderType Opaque
#use Plain
#use Line
