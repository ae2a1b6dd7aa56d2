// What is locked lies in the dusk: greys of the night, with a trace of its own colours.
#use Flat

vec4 paint()
{
    vec4 own = texture(_MainTex, uv);
    float grey = dot(own.rgb, vec3(0.299, 0.587, 0.114));
    vec3 dusk = mix(vec3(0.12, 0.10, 0.18) * own.a, vec3(0.74, 0.68, 0.84), grey);
    return vec4(mix(dusk, own.rgb, 0.2), own.a) * color.a;
}
