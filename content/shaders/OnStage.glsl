// Who stands on the stage of a story: bright toward the light of the place, in its shade farther away, and dark where the words begin.
#queue 3000
#blend alpha
#depth none
#cull none

#vertex
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 positionInTexture;
layout(location = 2) in vec4 vertexColor;
out vec2 uv;
out vec3 place; // from -1 to 1 across the screen and up, and above its lower edge in units of the interface
out vec4 color;

void main()
{
    uv = positionInTexture;
    color = vertexColor;
    gl_Position = viewProjection * vec4(position, 1);
    place.xy = gl_Position.xy / gl_Position.w * vec2(1, -1); // pictures are drawn upside down
    place.z = (place.y + 1) / 2 * targetSize.y * max(1920 * targetSize.z, 1080 * targetSize.w);
}

#fragment
in vec2 uv;
in vec3 place;
in vec4 color;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 _StageSun = vec4(0, 0.5, 0, 0); // where the light is, from -1 to 1 across the screen and up
uniform vec4 _StageLight = vec4(1);
uniform vec4 _StageShade = vec4(1);

void main()
{
    vec4 drawn = texture(_MainTex, uv, -0.5) * vec4(color.rgb * color.a, color.a);
    float far = smoothstep(0.15, 1.25, length((place.xy - _StageSun.xy) * vec2(1.1, 0.8)));
    float low = 1 - smoothstep(270, 570, place.z);
    vec3 light = mix(_StageLight.rgb, _StageShade.rgb, far) * mix(vec3(1), _StageShade.rgb * 0.62, low);
    result = vec4(drawn.rgb * light, drawn.a);
}
