// Blurs the image away from a point. The blur grows with the distance.
#use Effect
uniform vec4 _BlurCenter = vec4(0.5, 0.5, 0, 0); // from the lower left corner, as fractions of the image size

#pass blur
vec4 paint()
{
    vec2 way = uv - vec2(_BlurCenter.x, 1 - _BlurCenter.y);
    vec4 sum = vec4(0);
    for (int i = 0; i < 10; i++) sum += texture(_MainTex, uv - way * (0.018 * i));
    return sum / 10;
}

#pass compose
uniform sampler2D _BlurTex;
uniform float _BlurValue = 2;

vec4 paint()
{
    float far = distance(uv, vec2(_BlurCenter.x, 1 - _BlurCenter.y));
    return mix(texture(_MainTex, uv), texture(_BlurTex, uv), clamp(far * _BlurValue, 0, 1));
}
