#use Flat
#opaque
vec4 paint()
{
    // Use a slightly finer mipmap: reduced images look better sharp than blurred.
    return texture(_MainTex, uv, -0.5) * vec4(color.rgb * color.a, color.a);
}
