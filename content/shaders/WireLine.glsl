// Lines of the tools, in one color.
#use Flat
#depth read
uniform vec4 _Color = vec4(0.56, 0.89, 1, 1);
vec4 paint()
{
    return vec4(_Color.rgb * _Color.a, _Color.a);
}
