// Steam that rises from warm water and is lit by lamps. The mesh is a row of surfaces that face the camera.
#queue 3000
#blend alpha
#depth read
#cull back
#use Model
#vertex
#use Lamps
out vec3 own;
out vec4 shade;

void main()
{
    vec3 place = placed();
    own = position;
    // Hide the steam directly in front of the camera, where it would cover the screen.
    shade = vec4(vertexColor.rgb + lampsAt(place, normalize(eye.xyz - place)) * 1.2, 1) * smoothstep(2.0, 4.5, distance(eye.xyz, place));
    gl_Position = viewProjection * vec4(place, 1);
}

#fragment
in vec3 own;
in vec4 shade;
out vec4 result;
uniform sampler2D _Clouds;
uniform vec4 _Sheet = vec4(2, 6, 0.5, 0.12); // height, half the width, opacity, scale of the pattern

void main()
{
    float up = own.y / _Sheet.x;
    vec2 p = vec2(own.x + own.z * 0.37, own.y * 1.5) * _Sheet.w;
    float wisp = texture(_Clouds, p + vec2(time.x * 0.004, time.x * -0.016)).r * 0.6 + texture(_Clouds, p * 2.3 + vec2(time.x * -0.006, time.x * -0.040)).r * 0.4;
    float thick = smoothstep(0.34 + 0.30 * up, 0.80, wisp) * smoothstep(0.07, 0.26, up) * (1 - up) * smoothstep(1.0, 0.6, abs(own.x) / _Sheet.y) * _Sheet.z;
    result = shade * clamp(thick, 0, 1);
}
