// The light behind somebody on the stage of a story, seen as a thin line on the side from which it comes.
#queue 2990
#blend alpha
#depth none
#cull none

#vertex
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 positionInTexture;
layout(location = 2) in vec4 vertexColor;
out vec2 uv;
out vec4 color;
uniform float _Stand = 0; // where she stands, from -1 to 1 across the screen
uniform vec4 _StageSun = vec4(0, 0.5, 0, 0); // where the light is, likewise
uniform float _Width = 0.0045;

void main()
{
    uv = positionInTexture;
    color = vertexColor;
    gl_Position = viewProjection * vec4(position, 1);
    gl_Position.xy += vec2(clamp((_StageSun.x - _Stand) * 3, -1, 1), -0.8 * targetSize.x * targetSize.w) * _Width * gl_Position.w;
}

#fragment
in vec2 uv;
in vec4 color;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _StageRim = vec4(0);

void main()
{
    float height = (1 - gl_FragCoord.y * targetSize.w) * targetSize.y * max(1920 * targetSize.z, 1080 * targetSize.w); // in units of the interface
    float cover = texture(_MainTex, uv).a * color.a * _StageRim.a * smoothstep(300, 600, height);
    result = vec4(_StageRim.rgb * cover, cover);
}
