// A hole: the wall, which comes later, is not drawn behind it.
#queue 1500
#depth read write
#color none
#use Model
#vertex
void main()
{
    gl_Position = viewProjection * vec4(placed(), 1);
}
#fragment
void main() { }
