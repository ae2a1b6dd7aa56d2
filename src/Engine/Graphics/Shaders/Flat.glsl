// For interfaces and sprites: a shader that uses this writes "vec4 paint()",
// which gives a colour already multiplied by its opacity. What changes little from pixel to pixel
// can be reckoned at corners: "#cells 24" divides each picture into so many columns and rows of them,
// and with "#define PREPARES" before this text, "void prepare()" runs at each.
#queue 3000
#blend alpha
#depth none
#cull none

#vertex
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 positionInTexture;
layout(location = 2) in vec4 vertexColor;
out vec2 uv;
out vec4 color;
void prepare();

void main()
{
    uv = positionInTexture;
    color = vertexColor;
    gl_Position = viewProjection * vec4(position, 1);
#ifdef PREPARES
    prepare();
#endif
}

#fragment
in vec2 uv;
in vec4 color;
out vec4 result;
uniform sampler2D _MainTex;
#use Mask

vec4 paint();

void main()
{
    result = paint() * visible();
}
