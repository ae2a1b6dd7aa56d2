// Writes only the depth, before the visible pass. The inner surfaces of a transparent model are then invisible.
#pass shape
#color none
#vertex
void main()
{
    gl_Position = viewProjection * vec4(placed(), 1);
}
#fragment
void main() { }
