// The trail of a thrown object: white in the middle, then its color, with a darker edge. It becomes narrower with age and ends in a point.
#use Flat
#depth read

float grain(float x) { return fract(sin(floor(x) * 91.7) * 4375.8); }

vec4 paint()
{
    float age = uv.x, wide = max((1 - age) * (1 - age), 0.01), far = abs(uv.y * 2 - 1) / wide, strand = uv.y * 8;
    float bristles = mix(grain(strand), grain(strand + 1), smoothstep(0.3, 0.7, fract(strand)));
    float wet = 1 - smoothstep(-0.1, 0.1, age - 0.5 - 0.6 * bristles);
    float heart = (1 - smoothstep(0.3, 0.5, far)) * (1 - smoothstep(0.3, 0.8, age)), rim = smoothstep(0.66, 0.76, far);
    float cover = (1 - smoothstep(0.92, 1, far)) * wet * color.a;
    vec3 light = mix(mix(color.rgb, vec3(1), heart), color.rgb * color.rgb * 0.7, rim);
    return vec4(light * cover, cover * (1 - 0.3 * heart));
}
