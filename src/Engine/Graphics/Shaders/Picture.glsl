#use Flat
#solid
vec4 paint()
{
    // Shrunk pictures look better a little too sharp than a little too soft.
    return texture(_MainTex, uv, -0.5) * vec4(color.rgb * color.a, color.a);
}
