// Shapes of all outlined units. A unit hides the units behind it. Each kind of outline uses its own color channel; see Outline.glsl.
#tag RenderType Silhouette
#use Model
#vertex
void main()
{
    gl_Position = viewProjection * vec4(placed(), 1);
}
#fragment
out vec4 result;
uniform vec4 _Color = vec4(1, 0, 0, 1);
uniform float _Solidity = 0; // 1 if the unit is visible through objects that hide it

void main() { result = vec4(_Color.rgb, _Solidity); }
