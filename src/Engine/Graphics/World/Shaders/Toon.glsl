// Solid things that stand in the open.
#define OPEN
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
