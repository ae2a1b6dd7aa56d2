// Renders an image in gray if the blue channel of its color is 1, and unchanged if it is 0.
#use Flat

vec4 paint()
{
    vec4 own = texture(_MainTex, uv);
    float grey = dot(own.rgb, vec3(0.299, 0.587, 0.114));
    return vec4(mix(own.rgb, vec3(grey), color.b), own.a) * color.a;
}
