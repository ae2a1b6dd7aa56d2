// Opaque scenery outdoors.
#define OPEN
#tag RenderType Opaque
#use Air
#use Model
#use Plain
#use Line
