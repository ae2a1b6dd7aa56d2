// Renders the opacity of a mask. Opacities up to _From count as 0, so that the shadow of an image is not part of its mask.
#use Flat
uniform float _From = 0;
vec4 paint()
{
    return vec4(max(texture(_MainTex, uv).a * color.a - _From, 0) / (1 - _From));
}
