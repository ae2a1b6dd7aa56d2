// A shape in one colour.
#tag RenderType Unlit
#use Model
#vertex
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    gl_Position = viewProjection * vec4(placed(x, y, z, vec4(position, 1)), 1);
}
#fragment
out vec4 result;
uniform vec4 _Color = vec4(1);

void main() { result = vec4(_Color.rgb * _Color.a, _Color.a); }
