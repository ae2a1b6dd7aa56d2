// Covers the image with a color. _FadeValue is -1 for no color, 0 for color only at the edges, and 1 for color everywhere.
#use Effect
uniform vec4 _Color = vec4(0, 0, 0, 1);
uniform float _FadeValue = 1;

vec4 paint()
{
    float far = length(uv - 0.5) / 0.7072;
    float cover = clamp(far + _FadeValue, 0, 1);
    vec4 c = texture(_MainTex, uv);
    return vec4(mix(c.rgb, _Color.rgb, cover * _Color.a), c.a);
}
