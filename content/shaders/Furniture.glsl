// Furniture, floors and walls of the dormitory.
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
