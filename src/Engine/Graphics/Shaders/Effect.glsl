// Base for shaders that render one texture into another. The shader that uses this file defines "vec4 paint()" in each pass.
#queue 3000
#blend none
#depth none
#cull none

#vertex
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 positionInTexture;
out vec2 uv;

void main()
{
    uv = positionInTexture;
    gl_Position = vec4(position, 1);
}

#fragment
in vec2 uv;
out vec4 result;
uniform sampler2D _MainTex;

vec4 paint();

void main()
{
    result = paint();
}
