// Returns the blurred color at a position. Near pixels count more. The radius "reach" is in pixels of the texture.
vec4 blur(sampler2D from, vec2 place, float reach)
{
    const float golden = 2.39996;
    vec2 pixel = reach / vec2(textureSize(from, 0));
    vec4 sum = texture(from, place);
    float weights = 1.0;
    for (int i = 1; i < 17; i++)
    {
        float distance = sqrt(float(i) / 16.0);
        float weight = exp(-2.0 * distance * distance);
        sum += weight * texture(from, place + pixel * distance * vec2(cos(golden * float(i)), sin(golden * float(i))));
        weights += weight;
    }
    return sum / weights;
}
