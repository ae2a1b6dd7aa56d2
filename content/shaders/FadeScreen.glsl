// Covers the whole image with a color.
#use Effect
uniform vec4 _Color = vec4(0, 0, 0, 1);
uniform float _FadeValue = 1;

vec4 paint()
{
    vec4 c = texture(_MainTex, uv);
    return vec4(mix(c.rgb, _Color.rgb, clamp(_FadeValue, 0, 1) * _Color.a), c.a);
}
