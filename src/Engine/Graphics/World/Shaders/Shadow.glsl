// Only how far things are from the sun.
#color none
#cull none
#use Model
#vertex
void main()
{
    gl_Position = viewProjection * vec4(placed(), 1);
}
#fragment
void main() { }
