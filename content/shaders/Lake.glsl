// A painted lake, with the far shore at the top. Reflections move with the waves, and bright parts glitter.
#use Flat
vec4 paint()
{
    float near = 1 - uv.y, rows = 1 / (near + 0.05);
    float swell = sin(rows * 9 + time.x * 0.9 + uv.x * 17) + sin(rows * 23 - time.x * 1.3 + uv.x * 41) * 0.6;
    float blur = log2(1080 * targetSize.w); // select the mipmap with the resolution of the window
    vec4 drawn = textureLod(_MainTex, uv + vec2(swell * 0.0022, 0) * smoothstep(0, 0.3, near), blur) * vec4(color.rgb * color.a, color.a);
    // Each small wave glitters at its own time, if it reflects light.
    float bright = smoothstep(0.35, 0.8, drawn.r), glitter = 0;
    for (int i = 0, times = bright > 0 ? 1 : 0; i < times; i++)
    {
        vec2 wave = vec2(uv.x * 90 / (near + 0.25), log(near + 0.05) * 46);
        float own = fract(sin(dot(floor(wave), vec2(12.9898, 78.233))) * 43758.5453);
        vec2 off = (fract(wave) - 0.5) * vec2(2, 2.6);
        glitter = max(0, 1 - dot(off, off)) * pow(max(0, sin(time.x * (0.6 + own) + own * 40)), 8);
    }
    return vec4(drawn.rgb * (1 + 0.8 * glitter * bright), drawn.a);
}
