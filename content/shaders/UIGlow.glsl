// Adds a glowing outline to an image. The passes render its shape in one color, blur and widen this shape, and render the image over it.
#use Effect
#use Blur
uniform float _BlurFactor = 0.8;
uniform float _Expand = 2.0;
uniform vec4 _OutlineColor = vec4(1);

#pass shape
vec4 paint()
{
    return vec4(_OutlineColor.rgb, 1) * _OutlineColor.a * texture(_MainTex, uv).a;
}

#pass wider
vec4 paint()
{
    return min(blur(_MainTex, uv, _BlurFactor * 3.0) * (1.0 + _Expand / 2.0), vec4(_OutlineColor.rgb, 1) * _OutlineColor.a);
}

#pass picture
#blend alpha
vec4 paint()
{
    return texture(_MainTex, uv);
}
