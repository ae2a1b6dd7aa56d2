// Base for shaders of UI elements and sprites. The shader that uses this file defines "vec4 paint()", which returns a color multiplied by its opacity.
// For slowly changing values, write "#define PREPARES" before "#use Flat" and define "void prepare()". It runs once per vertex. "#cells 24" divides each UI
// element into 24 columns and rows, which adds vertices.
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
