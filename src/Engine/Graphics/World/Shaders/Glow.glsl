// Flat things that shine: they brighten what is behind them.
#use Flat
#depth read
#blend add
vec4 paint()
{
    return texture(_MainTex, uv) * vec4(color.rgb * color.a, color.a);
}
