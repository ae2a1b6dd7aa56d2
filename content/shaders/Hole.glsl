// A hole: nothing that comes later is drawn behind it, so that one sees the scenery, which came before.
#queue 1500
#depth read write
#color none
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
