// An opening in a wall, such as a window. It writes only the depth. The wall, which is rendered later, is then invisible there.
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
