// The outline: the back sides of a slightly enlarged copy of the mesh.
#pass line
#cull front
#vertex
uniform float _LineWidth = 1.6; // in pixels, for an image height of 900 pixels
out vec3 place;
out vec4 color;
#ifdef BACKDROP
out vec2 fading;
#endif

void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    place = inWind(placed(x, y, z, vec4(position, 1)));
    vec3 outward = normalize(placed(x, y, z, vec4(unpack(packedLine), 0)));
    vec4 seen = viewProjection * vec4(place, 1);
    float zoom = length(vec3(viewProjection[0].y, viewProjection[1].y, viewProjection[2].y));
    float width = min(_LineWidth / 450 * seen.w / zoom, 0.012) * packedLine.w;
#ifdef OPEN
    color = vec4(throughAir(vertexColor.rgb * vertexColor.rgb * 0.30 + vec3(0.075, 0.045, 0.095), place), sharpness(place));
#else
    // Use a darker version of the surface color. Black lines would cover most of a character that is only 100 pixels high.
    color = vec4(throughAir(vertexColor.rgb * (vertexColor.rgb * 0.25 + 0.22) + vec3(0.04, 0.01, 0.05), place), 1);
#endif
#ifdef BACKDROP
    fading = givingWay(place);
#endif
    gl_Position = viewProjection * vec4(place + outward * width, 1);
}

#fragment
in vec3 place;
in vec4 color;
out vec4 result;
#ifdef DISSOLVE
uniform sampler2D _Clouds;
uniform float _DissolveValue = 1;
#endif

void main()
{
#ifdef BACKDROP
    giveWay();
#endif
#ifdef DISSOLVE
    float left = _DissolveValue * 1.1 - 0.05 - texture(_Clouds, vec2(place.x + place.z, place.y) * 0.6).r;
    if (left < 0) discard;
    // The inner side of the character is visible through the holes. It glows like embers.
    vec3 embers = mix(vec3(1.0, 0.78, 0.42), vec3(0.82, 0.30, 0.16), smoothstep(0.0, 0.45, left));
    result = vec4(mix(color.rgb, embers, smoothstep(1.0, 0.9, _DissolveValue)), 1);
#else
    result = color;
#endif
}
