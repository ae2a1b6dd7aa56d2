// A transparent unit with bright edges, shown at a possible landing position.
#use Ghostly
float opacity()
{
    float edge = 1 - abs(dot(normalize(normal), normalize(eye.xyz - place)));
    return mix(0.9, 1.5, smoothstep(0.30, 0.95, edge));
}
