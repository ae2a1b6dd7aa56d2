// A waterfall with bright strands and foam at its lower end.
#tag RenderType Opaque
#cull none
#use Model
#vertex
out vec3 place;
out vec3 own;
out vec4 color;

void main()
{
    place = placed();
    own = position;
    color = vertexColor;
    gl_Position = viewProjection * vec4(place, 1);
}

#fragment
#use Air
in vec3 place;
in vec3 own;
in vec4 color;
out vec4 result;
uniform sampler2D _Clouds;

void main()
{
    float strands = texture(_Clouds, vec2(own.x * 0.9, own.y * 0.07 + time.x * 0.10)).r * 0.6 + texture(_Clouds, vec2(own.x * 2.3, own.y * 0.16 + time.x * 0.17)).r * 0.4;
    float foam = smoothstep(0.75, 0.15, own.y + strands * 0.5 - 0.25);
    vec3 c = mix(color.rgb * 0.72, color.rgb, smoothstep(0.42, 0.47, strands));
    c = mix(c, vec3(0.97, 0.98, 1.0), max(smoothstep(0.55, 0.59, strands), foam));
    result = vec4(throughAir(c, place), 1);
}
