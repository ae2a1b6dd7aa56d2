// Hole in a wall. It only writes depth, so that the wall, which is rendered later, is not visible there.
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
