#use Effect
#pass blur
uniform vec4 _Step; // xy: offset to the next sample; z: minimum brightness; w: 1 to ignore sharp areas, which would leave a halo

vec4 paint()
{
    const float weights[5] = float[](0.227, 0.195, 0.122, 0.054, 0.016);
    vec4 sum = vec4(0);
    for (int i = -4; i <= 4; i++)
    {
        // Limit the values: interpolation at the edge of a shape can give extreme colors, and glowing objects can have an opacity above 1.
        vec4 c = clamp(texture(_MainTex, uv + _Step.xy * i), vec4(0), vec4(4, 4, 4, 1));
        if (_Step.z > 0) c.rgb *= smoothstep(_Step.z, 1.0, max(c.r, max(c.g, c.b)));
        sum += vec4(c.rgb, 1) * (weights[abs(i)] * (1 - c.a * _Step.w));
    }
    return sum.a > 0.001 ? vec4(sum.rgb / sum.a, 1 - sum.a * _Step.w) : texture(_MainTex, uv);
}

#pass compose
uniform sampler2D _Bloom;
uniform sampler2D _Far; // blurred image, visible where the main image is not opaque
uniform vec4 _Grade; // bloom, vignette, saturation, contrast

vec4 paint()
{
    vec4 near = texture(_MainTex, uv);
    vec3 c = near.a < 1 ? mix(texture(_Far, uv).rgb, near.rgb, near.a) : near.rgb;
    if (_Grade.x > 0) c += texture(_Bloom, uv).rgb * _Grade.x;
    c = clamp(c, 0, 1);
    float light = dot(c, vec3(0.30, 0.59, 0.11));
    c = mix(vec3(light), c, _Grade.z);
    c = mix(c, c * c * (3 - 2 * c), _Grade.w);
    c = mix(c * vec3(0.96, 0.94, 1.08) + vec3(0.020, 0.010, 0.030), c * vec3(1.02, 1.0, 0.97), smoothstep(0.1, 0.75, light));
    c *= 1 - _Grade.y * smoothstep(0.25, 0.85, length((uv - 0.5) * vec2(1.1, 1.0)));
    return vec4(c, 1);
}
