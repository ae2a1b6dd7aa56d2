// The background of a story scene. When the camera moves closer to the characters, it becomes blurred and paler. Lamps and bright skies glow.
#use Flat
#opaque
uniform float _StageFocus = 0; // from 0 (background sharp) to 1 (characters in focus)

// Returns a color of a smaller mipmap, smoothed to hide its pixels.
vec4 soft(float smaller)
{
    vec2 step = exp2(smaller) * 0.5 / vec2(textureSize(_MainTex, 0));
    return (textureLod(_MainTex, uv + step, smaller) + textureLod(_MainTex, uv - step, smaller)
        + textureLod(_MainTex, uv + step * vec2(1, -1), smaller) + textureLod(_MainTex, uv + step * vec2(-1, 1), smaller)) * 0.25;
}

vec4 paint()
{
    vec4 around = soft(6);
    vec4 seen = mix(texture(_MainTex, uv, -0.5), mix(soft(2), around, 0.22), _StageFocus);
    vec3 glow = max(around.rgb - 0.55, 0) * around.rgb * 0.5;
    return vec4(seen.rgb + glow * (1 - seen.rgb), seen.a) * vec4(color.rgb * color.a, color.a);
}
