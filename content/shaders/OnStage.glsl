// Who stands in the light of a place: round and warm toward it, with a soft line where it comes from behind, in its shade farther away, and dark where the words begin.
#use Flat
uniform vec4 _StageSun = vec4(0, 0.5, 0, 0); // where the light is, from -1 to 1 across the screen and up; if the third is 1, across her picture
uniform vec4 _StageLight = vec4(1);
uniform vec4 _StageShade = vec4(1);
uniform vec4 _StageRim = vec4(0);
uniform vec4 _StageFloor = vec4(90, 380, 0, 0); // the heights, in units of the interface, between which the light begins
uniform vec4 _Face = vec4(-9, -9, 0, 0); // where it is in the picture, from the upper left

float cover(vec2 at, float blur)
{
    return textureLod(_MainTex, at, blur).a;
}

// Hands keep their warmth as faces do. Cloth is redder, hair darker.
float skin(vec3 drawn)
{
    float yellow = drawn.g / max(drawn.r, 0.01);
    return smoothstep(0.55, 0.66, yellow) * (1 - smoothstep(0.92, 0.98, yellow)) * smoothstep(0.05, 0.13, drawn.r - drawn.b) * smoothstep(0.4, 0.6, drawn.r);
}

vec4 light(vec4 drawn)
{
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 unit = size.yy / size; // of the picture's height
    vec2 place = (mix(gl_FragCoord.xy * targetSize.zw, uv, _StageSun.z) * 2 - 1) * vec2(1, -1); // pictures are drawn upside down
    float height = (1 - gl_FragCoord.y * targetSize.w) * targetSize.y * max(1920 * targetSize.z, 1080 * targetSize.w); // in units of the interface

    vec2 way = (_StageSun.xy - place) * vec2(1.6, -0.9);
    vec2 toLight = way / max(length(way), 0.3) * unit;
    // Whole steps: between two of them both would be read.
    vec3 blur = round(log2(size.y / vec3(400, 280, 40)));
    // Where the body ends soon, it is turned to that side.
    float turned = cover(uv - toLight * 0.03, blur.z) - cover(uv + toLight * 0.03, blur.z);
    float edge = 0;
    for (int i = 0, times = turned > 0.004 ? 1 : 0; i < times; i++)
        edge = 1 - 0.5 * cover(uv + toLight * 0.004, blur.x) - 0.5 * cover(uv + toLight * 0.009, blur.y);

    float far = smoothstep(0.15, 1.25, length((place - _StageSun.xy) * vec2(1.1, 0.8)));
    float low = 1 - smoothstep(_StageFloor.x, _StageFloor.y, height);
    float face = 1 - smoothstep(0.05, 0.13, length((uv - _Face.xy) / unit - vec2(0, 0.02)));
    vec3 light = mix(_StageLight.rgb, _StageShade.rgb, clamp(far - turned * 0.6, 0, 1)) * color.rgb;
    light = mix(light, vec3(1.02, 1, 0.98), max(face, skin(drawn.rgb / drawn.a)) * 0.55) * mix(vec3(1), _StageShade.rgb * 0.62, low);
    vec3 sun = _StageRim.rgb * _StageRim.a * (1 - far * 0.6) * (1 - low) * (1 - face * 0.5) * max(turned, 0);
    vec3 lit = drawn.rgb * light * (1 + sun * 0.5);
    return vec4(lit + min(sun * edge, 0.45) * (drawn.a - min(lit, drawn.a)), drawn.a);
}

vec4 paint()
{
    vec4 drawn = textureLod(_MainTex, uv, 0), lit = vec4(0);
    // Around her there is nothing to light. Without a graphics card a condition would not save the work, a loop does.
    for (int i = 0, times = drawn.a > 0 ? 1 : 0; i < times; i++) lit = light(drawn);
    return lit * color.a;
}
