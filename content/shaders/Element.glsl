// Colors a gray image: dark parts become night blue, medium parts the color of an element, and bright parts white.
#use Flat
uniform vec4 _Light = vec4(1);

vec4 paint()
{
    vec4 drawn = texture(_MainTex, uv, -0.5);
    float bright = dot(drawn.rgb, vec3(0.3, 0.59, 0.11)) / max(drawn.a, 0.001);
    float day = smoothstep(0.05, 0.86, bright);
    vec3 tinted = mix(vec3(0.13, 0.08, 0.24), pow(_Light.rgb, vec3(2.6 - 1.6 * day)), day);
    return vec4(mix(tinted, vec3(1), 0.85 * smoothstep(0.82, 0.95, bright)) * drawn.a, drawn.a) * vec4(color.rgb * color.a, color.a);
}
