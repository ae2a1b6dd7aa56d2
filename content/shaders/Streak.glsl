// The way of something that flies: white where it has just been, round it its colour with a deeper rim, thinner the older it is.
#use Flat
#depth read

vec4 paint()
{
    float wide = 1 - uv.x, far = abs(uv.y * 2 - 1) / max(wide, 0.001);
    float heart = (1 - smoothstep(0.3, 0.5, far)) * smoothstep(0.1, 0.6, wide), rim = smoothstep(0.66, 0.76, far);
    float cover = (1 - smoothstep(0.92, 1, far)) * smoothstep(0, 0.4, wide) * color.a;
    vec3 light = mix(mix(color.rgb, vec3(1), heart), color.rgb * color.rgb * 0.7, rim);
    return vec4(light * cover, cover * (1 - 0.3 * heart));
}
