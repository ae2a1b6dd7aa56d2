#use Flat
vec4 paint()
{
    return texture(_MainTex, uv) * vec4(color.rgb * color.a, color.a);
}
