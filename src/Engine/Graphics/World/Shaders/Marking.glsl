// What projectors paint: discs, circles and sectors in the plane.
#fragment
in vec3 place;
in vec2 uv;
out vec4 result;
uniform float _Shape = 0;                          // 0 soft disc, 1 range circle, 2 sector, 3 rectangle, 4 edge of a sector
uniform vec4 _MainColor = vec4(0.10, 0.06, 0.16, 0.55);
uniform vec4 _EdgeColor = vec4(1, 0.90, 0.62, 0.95);
uniform float _Expand = 1;                         // the share of a full circle
uniform vec4 _Border;                              // middle and radius of the disc that holds everything
uniform float _Aspect = 1;

void main()
{
#ifdef BEYOND
    if (BEYOND) discard;
#endif
    vec2 p = vec2(uv.x * 2 - 1, 1 - uv.y * 2);
    float far = length(p), soft = fwidth(far) * 1.5;
    vec4 color = _MainColor;
    float cover = 0.0;
    int shape = int(_Shape + 0.5);
    if (shape == 0) cover = pow(max(0.0, 1 - far), 1.5);
    else if (shape == 3)
    {
        vec2 inside = vec2(1) - abs(p);
        float edge = min(inside.x * max(_Aspect, 1.0), inside.y / min(_Aspect, 1.0));
        color = mix(_EdgeColor, _MainColor, smoothstep(0.03, 0.03 + soft, edge));
        cover = 1.0;
    }
    else if (shape == 4)
    {
        // A thin line from the middle outward, along the picture's left edge of the quarter that is shown.
        cover = (1 - smoothstep(0.008, 0.008 + soft, abs(p.x))) * step(0.0, p.y) * (1 - smoothstep(1 - soft, 1.0, far));
        color = _EdgeColor;
    }
    else
    {
        float open = shape == 2 ? clamp(_Expand, 0, 1) * 3.14159265 : 4.0;
        float side = open - abs(atan(p.x, p.y));
        cover = (1 - smoothstep(1 - soft, 1.0, far)) * smoothstep(0.0, soft * 2 / max(far, 0.02), side);
        // Clearest at the rim, where the range ends.
        color = mix(_MainColor * vec4(1, 1, 1, 0.35 + 0.65 * far * far), _EdgeColor, smoothstep(0.975 - soft, 0.975, far));
    }
    if (_Border.w > 0) cover *= 1 - smoothstep(_Border.w - 0.05, _Border.w, distance(place.xz, _Border.xz));
    color.a *= cover;
    result = vec4(color.rgb * color.a, color.a);
}
