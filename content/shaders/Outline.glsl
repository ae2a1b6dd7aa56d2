// A line round shapes, to lie over what another camera has drawn.
#use Effect
#blend alpha
uniform vec4 _Line = vec4(1);
uniform vec4 _Reach; // how wide the line is, in shares of the picture; then how strong

#pass line
vec4 paint()
{
    float outside = 1 - texture(_MainTex, uv).a;
    float near = 0, far = 0;
    for (int i = 0; i < 12; i++)
    {
        vec2 way = vec2(cos(i * 0.5236), sin(i * 0.5236)) * _Reach.xy;
        near = max(near, texture(_MainTex, uv + way).a);
        far = max(far, texture(_MainTex, uv + way * 1.7).a);
    }
    // A dark rim holds the line on bright ground.
    float rim = (far - near) * 0.55 * outside, line = near * outside * _Line.a * _Reach.z;
    return vec4(mix(vec3(0.1, 0.04, 0.08) * rim, _Line.rgb, line), 1 - (1 - rim) * (1 - line));
}
