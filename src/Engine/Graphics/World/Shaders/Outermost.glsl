// Comes first, so that one sees through a thing, but not into it.
#pass shape
#color none
#vertex
void main()
{
    gl_Position = viewProjection * vec4(placed(), 1);
}
#fragment
void main() { }
