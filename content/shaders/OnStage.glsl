// Who stands on the stage of a story: bright toward the light of the place, in its shade farther away, and dark where the words begin.
#use Flat
uniform vec4 _StageSun = vec4(0, 0.5, 0, 0); // where the light is, from -1 to 1 across the screen and up
uniform vec4 _StageLight = vec4(1);
uniform vec4 _StageShade = vec4(1);

vec4 paint()
{
    vec2 place = (gl_FragCoord.xy * targetSize.zw * 2 - 1) * vec2(1, -1); // pictures are drawn upside down
    float height = (1 - gl_FragCoord.y * targetSize.w) * targetSize.y * max(1920 * targetSize.z, 1080 * targetSize.w); // in units of the interface
    vec4 drawn = texture(_MainTex, uv, -0.5) * vec4(color.rgb * color.a, color.a);
    float far = smoothstep(0.15, 1.25, length((place - _StageSun.xy) * vec2(1.1, 0.8)));
    float low = 1 - smoothstep(270, 570, height);
    vec3 light = mix(_StageLight.rgb, _StageShade.rgb, far) * mix(vec3(1), _StageShade.rgb * 0.62, low);
    return vec4(drawn.rgb * light, drawn.a);
}
