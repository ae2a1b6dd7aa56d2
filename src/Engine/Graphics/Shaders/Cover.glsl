#use Flat
vec4 paint()
{
    return vec4(texture(_MainTex, uv).a * color.a);
}
