// Lines round shapes, to lie over what another camera has drawn. Red are those who can be aimed at, green is who would step in,
// blue the shade of whoever is about to land. What is solid is also seen through what hides it.
#use Effect
#blend alpha
uniform vec4 _Line = vec4(1);
uniform vec4 _Interceptor = vec4(1);
uniform vec4 _Shade = vec4(1);
uniform vec4 _Reach; // how wide the lines are, in shares of the picture; how strong; how much is seen of what is solid

float most(vec3 shares) { return max(shares.r, max(shares.g, shares.b)); }

vec4 over(vec4 under, vec3 color, float share) { return vec4(mix(under.rgb, color, share), 1 - (1 - under.a) * (1 - share)); }

#pass line
vec4 paint()
{
    vec4 shape = texture(_MainTex, uv);
    vec3 inside = shape.rgb, near = vec3(0), far = vec3(0);
    for (int i = 0; i < 12; i++)
    {
        vec2 way = vec2(cos(i * 0.5236), sin(i * 0.5236)) * _Reach.xy;
        near = max(near, texture(_MainTex, uv + way).rgb);
        far = max(far, texture(_MainTex, uv + way * 1.7).rgb);
    }
    vec3 line = near * (1 - inside) * _Reach.z;
    // A dark rim holds the line on bright ground.
    float rim = max(0, most(far) - most(near)) * 0.55 * (1 - most(inside));
    vec4 drawn = vec4(vec3(0.1, 0.04, 0.08) * rim, rim);
    float solid = shape.a * _Reach.w;
    drawn = over(drawn, _Shade.rgb, max(line.b, inside.b * solid));
    drawn = over(drawn, _Line.rgb, max(line.r * _Line.a, inside.r * (1 - inside.b) * solid));
    return over(drawn, _Interceptor.rgb, line.g);
}
