// Blurs an image and covers it with a color. The opacity of the color is its strength.
#use Effect
#use Blur
uniform float _BlurFactor = 0.8;
uniform vec4 _Color = vec4(1, 1, 1, 0);

vec4 paint()
{
    vec4 soft = blur(_MainTex, uv, _BlurFactor * 4.0);
    return vec4(mix(soft.rgb, _Color.rgb * soft.a, _Color.a), soft.a);
}
