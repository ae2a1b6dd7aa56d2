// What a picture lets through. Up to an opacity of _From that is nothing, so that its shadow is no part of it.
#use Flat
uniform float _From = 0;
vec4 paint()
{
    return vec4(max(texture(_MainTex, uv).a * color.a - _From, 0) / (1 - _From));
}
