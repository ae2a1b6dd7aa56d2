#use Effect
vec4 paint()
{
    return texture(_MainTex, uv);
}
