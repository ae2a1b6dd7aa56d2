// Glow around an image. The passes color its shape, widen the shape, and add the image on top.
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
