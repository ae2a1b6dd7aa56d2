// Renders outlines around units. The channels of the input image select the kind of outline:
// - full red: the selected target
// - less red: a possible target. It is stronger if the unit is nearer, and at least 0.5 if the unit is in front of the selected target.
// - green: a unit that would intercept
// - full blue: a unit at its landing position; half blue: the unit whose turn it is. It is 0.6 if this unit is in front of the selected target.
// Units with an opacity are also visible through objects that hide them. Black with full opacity: a unit without an outline, which hides those of others.
#use Effect
#blend alpha
uniform vec4 _Line = vec4(1);
uniform vec4 _Turn = vec4(1);
uniform vec4 _Interceptor = vec4(1);
uniform vec4 _Shade = vec4(1);
uniform vec4 _Reach; // xy: width of the outlines, as fractions of the image size; z: strength of the outlines; w: opacity of hidden units
uniform float _Glow = 0; // 1 if the selected target and the unit whose turn it is glow

float most(vec3 shares) { return max(shares.r, max(shares.g, shares.b)); }

vec4 over(vec4 under, vec3 color, float share) { return vec4(mix(under.rgb, color, share), 1 - (1 - under.a) * (1 - share)); }

vec4 shapeAt(vec2 way) { return textureLod(_MainTex, uv + way * _Reach.xy, 0); }

// Returns whether a pixel belongs to the selected target (x) and to the unit whose turn it is (y).
vec2 chosen(vec3 shape) { return vec2(step(0.85, shape.r), step(0.3, shape.b) * step(shape.b, 0.7)); }

#pass line
vec4 paint()
{
    vec4 shape = textureLod(_MainTex, uv, 0);
    if (shape.a > 0.9) return vec4(0);
    vec3 inside = shape.rgb, near = inside, far = inside;
    vec2 glow = vec2(0), broad = vec2(0), way = vec2(0.92, 0.38);
    // Skip the search if there is no edge nearby, which is true for most pixels.
    vec3 around = textureLod(_MainTex, uv, floor(log2(12 * _Reach.y * textureSize(_MainTex, 0).y))).rgb;
    int ways = distance(around, inside) < 0.005 ? 0 : 8;
    for (int i = 0; i < ways; i++)
    {
        way = mat2(0.707, 0.707, -0.707, 0.707) * way;
        near = max(near, shapeAt(way).rgb);
        vec3 beyond = shapeAt(way * 1.7).rgb;
        far = max(far, beyond);
        broad = max(broad, chosen(beyond));
        if (_Glow > 0) glow += chosen(shapeAt(way * 3).rgb) + chosen(shapeAt(way * 5.5).rgb);
    }
    // The outline of the selected target does not cover units in front of it.
    float front = max(step(0.48, inside.r), step(0.55, inside.b) * step(inside.b, 0.7));
    vec2 outside = 1 - vec2(front, chosen(inside).y);
    vec3 line = clamp((near - inside) * vec3(4, 1, 2), 0, 1) * _Reach.z;
    line.r *= 1 - front * chosen(near).x;
    // A dark edge keeps the outline visible on bright ground.
    float rim = max(0, most(far) - most(near)) * 0.55 * (1 - most(inside));
    vec4 drawn = vec4(vec3(0.1, 0.04, 0.08) * rim, rim);
    glow = min(glow * outside * _Glow / vec2(9.3, 16), vec2(1));
    drawn = over(drawn, _Turn.rgb, glow.y);
    drawn = over(drawn, _Line.rgb, glow.x * _Line.a);
    float solid = shape.a * _Reach.w;
    float shade = step(0.7, inside.b);
    drawn = over(drawn, near.b > 0.7 ? _Shade.rgb : _Turn.rgb, max(line.b, shade * solid));
    drawn = over(drawn, _Line.rgb, max(max(line.r * 0.5, broad.x * outside.x * _Glow), step(0.1, inside.r) * (1 - shade) * solid));
    // The glow of the selected target has a white inner edge.
    drawn = over(drawn, vec3(1, 0.95, 0.85), chosen(near).x * outside.x * _Glow);
    return over(drawn, _Interceptor.rgb, line.g);
}
