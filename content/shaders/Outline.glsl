// A line round shapes that another camera has drawn.
#use Effect
uniform sampler2D _Shapes;
uniform vec4 _Line = vec4(1);
uniform vec4 _Reach; // how wide the line is, in shares of the picture; then how strong

#pass line
vec4 paint()
{
    vec4 below = texture(_MainTex, uv);
    float inside = texture(_Shapes, uv).a;
    float near = 0, far = 0;
    for (int i = 0; i < 12; i++)
    {
        vec2 way = vec2(cos(i * 0.5236), sin(i * 0.5236)) * _Reach.xy;
        near = max(near, texture(_Shapes, uv + way).a);
        far = max(far, texture(_Shapes, uv + way * 1.7).a);
    }
    // A dark rim holds the line on bright ground.
    vec3 color = mix(below.rgb, vec3(0.1, 0.04, 0.08), (far - near) * 0.55 * (1 - inside));
    return vec4(mix(color, _Line.rgb, near * (1 - inside) * _Line.a * _Reach.z), below.a);
}
