// Water that an ultimate creates: thin, transparent surfaces with bright threads that move up and end in foam.
#define SURGE
#queue 2900
#blend alpha
#depth read
#cull back
#use Model
#vertex
out vec3 own;
out vec3 place;
out vec3 normal;
out vec3 color;

void main()
{
    place = inWind(placed());
    vec4 x, y, z;
    findPlace(x, y, z);
    normal = placed(x, y, z, vec4(unpack(packedNormal), 0));
    own = position;
    color = vertexColor.rgb;
    gl_Position = viewProjection * vec4(place, 1);
}

#fragment
in vec3 own;
in vec3 place;
in vec3 normal;
in vec3 color;
out vec4 result;
uniform sampler2D _Clouds;

void main()
{
    // The vertex colors are paler near the upper end of the water.
    float end = smoothstep(0.45, 0.95, dot(color, vec3(0.33)));
    vec2 along = vec2(atan(own.x, own.z) * 1.6, own.y * 0.22 - time.x * 0.35);
    float thread = texture(_Clouds, along).r, fine = texture(_Clouds, along * vec2(2.6, 2.2) + 0.37).r;
    float edge = 1 - abs(dot(normalize(normal), normalize(eye.xyz - place)));
    float foam = smoothstep(0.60, 0.64, fine * 0.55 + thread * 0.25 + end * 0.34);
    float light = smoothstep(0.05, 0.0, abs(thread - 0.5)) * 0.5 + smoothstep(0.6, 0.9, edge);
    vec3 c = mix(mix(color, vec3(1), 0.6 * light), vec3(0.96, 0.99, 1), foam);
    float cover = clamp(0.42 + 0.2 * end + 0.4 * light + foam, 0, 0.95);
    result = vec4(c * cover, cover);
}
