// Less light on whatever a soft picture lies over, down to the colour of the graphic.
#use Flat
#depth read
#blend multiply

vec4 paint()
{
    return vec4(mix(vec3(1), color.rgb, color.a * texture(_MainTex, uv).a), 1);
}
