// Whoever stands in the light of a moon behind her: a bright line where she is turned to it, her other side in the warmer light of a lamp.
#use Flat
uniform vec4 _ToMoon = vec4(0.0035, -0.0030, 0, 0); // the way to it on the picture, as long as the line is wide
uniform vec4 _Moon = vec4(1.0, 0.90, 0.84, 1);
uniform vec4 _Lamp = vec4(1.0, 0.88, 0.80, 1);
uniform vec4 _Dusk = vec4(0.72, 0.66, 0.86, 1);

vec4 paint()
{
    vec4 drawn = texture(_MainTex, uv) * vec4(color.rgb * color.a, color.a);
    float edge = drawn.a * (1 - 0.5 * texture(_MainTex, uv + _ToMoon.xy).a - 0.5 * texture(_MainTex, uv + _ToMoon.xy * 0.5).a);
    vec3 light = mix(_Dusk.rgb, vec3(1.02, 0.99, 0.98), smoothstep(0.85, 0.25, uv.y)) * mix(_Lamp.rgb, vec3(1), smoothstep(0.2, 0.5, uv.x));
    return vec4(drawn.rgb * light + _Moon.rgb * edge * 0.6, drawn.a);
}
