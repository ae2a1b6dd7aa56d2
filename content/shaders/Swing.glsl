// The way of a blade through the air: white where its tip has just been, then its colour, a veil toward the hilt. The older it is, the thinner, until it ends in a point.
#use Flat
#depth read

float grain(float x) { return fract(sin(floor(x) * 91.7) * 4375.8); }

vec4 paint()
{
    float age = uv.x, begin = age * sqrt(age);
    float across = (uv.y - begin) / max(1 - begin, 0.01);
    if (across <= 0) return vec4(0);
    float strand = uv.y * 9;
    float bristles = mix(grain(strand), grain(strand + 1), smoothstep(0.2, 0.8, fract(strand)));
    float edge = smoothstep(0.74, 0.78, across), band = smoothstep(0.54, 0.6, across);
    float ink = smoothstep(0.93, 0.95, across);
    float veil = across * (0.55 + 0.45 * bristles);
    float cover = max(band, veil) * smoothstep(0, 0.5, 1 - age) * color.a;
    vec3 light = mix(mix(color.rgb, vec3(1), edge * (1 - 0.7 * age)), color.rgb * color.rgb * 0.3 + vec3(0.075, 0.045, 0.095), ink);
    return vec4(light * cover, cover * mix(0.85, 1, ink));
}
