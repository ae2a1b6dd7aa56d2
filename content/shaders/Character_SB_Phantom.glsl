// Where a fighter would stand: she is seen in it, and its edges shine.
#use Ghostly
float opacity()
{
    float edge = 1 - abs(dot(normalize(normal), normalize(eye.xyz - place)));
    return mix(0.9, 1.5, smoothstep(0.30, 0.95, edge));
}
