// Glowing particles and lines: they brighten the background.
#use Flat
#depth read
#blend add
vec4 paint()
{
    return texture(_MainTex, uv) * vec4(color.rgb * color.a, color.a);
}
