// A flat layer of drifting mist.
#queue 2960
#blend alpha
#depth read
#cull none
#use Model
#vertex
out vec3 place;

void main()
{
    place = placed();
    gl_Position = viewProjection * vec4(place, 1);
}

#fragment
#use Air
in vec3 place;
out vec4 result;
uniform sampler2D _Clouds;
uniform vec4 _Sheet = vec4(6.6, 2, 0.9, 0.045); // inner radius, width of the soft edge, opacity, scale of the pattern

void main()
{
    float far = length(place.xz);
    vec2 p = place.xz * _Sheet.w;
    float wisp = texture(_Clouds, p + vec2(time.x * 0.004, time.x * 0.002) + place.y * 0.37).r * 0.6 + texture(_Clouds, p * 2.3 - vec2(time.x * 0.006, 0) + 0.4).r * 0.4;
    float thick = smoothstep(_Sheet.x, _Sheet.x + _Sheet.y, far + (wisp - 0.5) * 2.2) * _Sheet.z * smoothstep(0.22, 0.68, wisp + smoothstep(8, 16, far) * 0.5);
    result = vec4(airBefore(place).rgb * (0.86 + 0.34 * wisp), 1) * clamp(thick, 0, 1);
}
