// Where a fighter would stand: brightest at the edges, like breath on glass.
#use Ghostly
float opacity()
{
    float edge = 1 - abs(dot(normalize(normal), normalize(eye.xyz - place)));
    return mix(0.72, 1, smoothstep(0.25, 0.8, edge));
}
