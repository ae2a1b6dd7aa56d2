// Only how far things are from the sun.
#color none
#cull none
#use Model
#vertex
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    gl_Position = viewProjection * vec4(placed(x, y, z, vec4(position, 1)), 1);
}
#fragment
void main() { }
