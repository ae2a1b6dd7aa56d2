// Particles and lines in the world.
#use Flat
#depth read
vec4 paint()
{
    return texture(_MainTex, uv) * vec4(color.rgb * color.a, color.a);
}
