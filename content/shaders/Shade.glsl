// Darkens the background in the shape of an image, down to the color of the UI element.
#use Flat
#depth read
#blend multiply

vec4 paint()
{
    return vec4(mix(vec3(1), color.rgb, color.a * texture(_MainTex, uv).a), 1);
}
