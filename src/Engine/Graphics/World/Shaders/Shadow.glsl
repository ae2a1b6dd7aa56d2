// Writes only the depth, for the shadow map.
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
