// Shapes of projectors: discs, circles, sectors and images.
#fragment
in vec3 place;
in vec2 uv;
out vec4 result;
uniform float _Shape = 0; // 0 soft disc, 1 range circle, 2 sector, 3 rectangle, 4 edge of a sector, 5 shadow under the feet
uniform vec4 _MainColor = vec4(0.10, 0.06, 0.16, 0.55);
uniform vec4 _EdgeColor = vec4(1, 0.90, 0.62, 0.95);
uniform float _RingsSides = 0; // 1 if the shadow under the feet has a ring in the color of the unit's side
uniform float _Expand = 1; // size of a sector, as a fraction of a full circle
uniform vec4 _Border; // xyz: center of the disc that limits the shape; w: its radius, 0 for no limit
uniform float _Aspect = 1;
uniform sampler2D _Picture;
uniform vec4 _Part; // xy: start of the image in the texture; zw: its size, 0 if there is no image

const vec4 dark = vec4(0.04, 0.10, 0.17, 0.55); // dark line that keeps the bright edge visible on snow

void main()
{
#ifdef BEYOND
    if (BEYOND) discard;
#endif
    vec2 p = vec2(uv.x * 2 - 1, 1 - uv.y * 2);
    float far = length(p), soft = fwidth(far) * 1.5;
    float within = _Border.w > 0 ? 1 - smoothstep(_Border.w - 0.05, _Border.w, distance(place.xz, _Border.xz)) : 1.0;
    if (_Part.z > 0)
    {
        result = texture(_Picture, _Part.xy + uv * _Part.zw) * (_MainColor.a * within);
        return;
    }
    vec4 color = _MainColor;
    float cover = 0.0;
    int shape = int(_Shape + 0.5);
    if (shape == 0) cover = pow(max(0.0, 1 - far), 1.5);
    else if (shape == 5)
    {
        // The ring appears only at a distance from which the whole battlefield is visible.
        float width = 0.065 * length(dFdx(p)) / length(dFdx(place.xz));
        float ring = _RingsSides * _EdgeColor.a * smoothstep(6.5, 9.0, distance(place, eye.xyz)) * smoothstep(1 - width - soft, 1 - width, far) * (1 - smoothstep(1 - soft, 1.0, far));
        color = vec4(mix(_MainColor.rgb, _EdgeColor.rgb, ring), mix(_MainColor.a * pow(max(0.0, 1 - far), 1.2), 1.0, ring));
        cover = 1.0;
    }
    else if (shape == 3)
    {
        vec2 inside = vec2(1) - abs(p);
        float edge = min(inside.x * max(_Aspect, 1.0), inside.y / min(_Aspect, 1.0));
        color = mix(_EdgeColor, _MainColor, smoothstep(0.03, 0.03 + soft, edge));
        cover = 1.0;
    }
    else if (shape == 4)
    {
        // A thin line from the center to the edge of the circle.
        cover = (1 - smoothstep(0.018, 0.018 + soft, abs(p.x))) * step(0.0, p.y) * (1 - smoothstep(1 - soft, 1.0, far));
        color = mix(_EdgeColor, dark, smoothstep(0.009, 0.009 + soft, abs(p.x)));
    }
    else
    {
        float open = shape == 2 ? clamp(_Expand, 0, 1) * 3.14159265 : 4.0;
        float side = open - abs(atan(p.x, p.y));
        cover = (1 - smoothstep(1 - soft, 1.0, far)) * smoothstep(0.0, soft * 2 / max(far, 0.02), side);
        // The color becomes stronger toward the edge, where the range ends.
        color = mix(_MainColor * vec4(1, 1, 1, 0.36 + 0.64 * pow(far, 6)), _EdgeColor, smoothstep(0.975 - soft, 0.975, far));
        color = mix(color, dark, smoothstep(0.988 - soft, 0.988, far));
    }
    color.a *= cover * within;
    result = vec4(color.rgb * color.a, color.a);
}
