// A path that a unit would take: arrows that move along it. A dark edge keeps them visible on bright ground.
#use Flat
#depth read
uniform float _Flow = 1.2; // speed, in world units per second
uniform vec4 _Tint = vec4(1);

const float apart = 0.42, length = 0.24, point = 0.08; // in world units along the path, for a texture that repeats once per unit

vec4 paint()
{
    float aside = abs(uv.y * 2 - 1);
    float along = abs(mod(uv.x - time.x * _Flow + aside * point, apart) - apart / 2) - length / 2;
    // In fractions of half the line width.
    float far = max(aside - 0.5, along * 12), soft = fwidth(uv.y) * 2;
    float cover = color.a * (1 - smoothstep(0.28, 0.28 + soft, far)), inside = 1 - smoothstep(0, soft, far);
    return vec4(mix(vec3(0.08, 0.05, 0.10), color.rgb * _Tint.rgb, inside), 1) * cover * mix(0.6, 1, inside);
}
