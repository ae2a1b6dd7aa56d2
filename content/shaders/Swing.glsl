// The trail of a blade: white at the tip, then the color of the trail, transparent toward the hilt, with a dark outer edge. It becomes narrower with age and
// ends in a point.
#use Flat
#depth read

float grain(float x) { return fract(sin(floor(x) * 91.7) * 4375.8); }

vec4 paint()
{
    float age = uv.x, begin = age * sqrt(age);
    float across = (uv.y - begin) / max(1 - begin, 0.01);
    if (across <= 0) return vec4(0);
    float strand = uv.y * 13;
    float bristles = mix(grain(strand), grain(strand + 1), smoothstep(0.2, 0.8, fract(strand)));
    float heart = smoothstep(0.70, 0.88, across - 0.12 * bristles) * (1 - 0.6 * age), band = smoothstep(0.5, 0.62, across);
    float rim = smoothstep(0.955, 0.97, across);
    float veil = across * across * (0.35 + 0.65 * bristles);
    float cover = max(band, veil) * smoothstep(0, 0.5, 1 - age) * mix(1, 0.8 * (1 - age), rim) * color.a;
    vec3 light = mix(mix(color.rgb, vec3(1), heart), color.rgb * color.rgb * 0.5, rim);
    return vec4(light * cover, cover * mix(0.8, 1, rim));
}
