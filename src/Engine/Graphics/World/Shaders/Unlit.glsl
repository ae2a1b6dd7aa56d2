// A mesh in one color, without light.
#tag RenderType Unlit
#use Model
#vertex
void main()
{
    gl_Position = viewProjection * vec4(placed(), 1);
}
#fragment
out vec4 result;
uniform vec4 _Color = vec4(1);

void main() { result = vec4(_Color.rgb * _Color.a, _Color.a); }
