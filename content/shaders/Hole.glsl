// A hole: nothing that comes later is drawn behind it, so that one sees the scenery, which came before.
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
