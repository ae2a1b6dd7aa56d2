// A river around a stage: it reflects the sky, has ripples that move with the current, and foam along both banks.
#tag RenderType Opaque
#cull none
#use Model
#vertex
#use Lamps
out vec3 place;
out vec4 color;
uniform vec4 _Ambient = vec4(0.68, 0.61, 0.77, 1);

void main()
{
    place = placed();
    color = vertexColor * _Ambient * 1.3;
    color.rgb += 0.4 * lampsAt(place, vec3(0, 1, 0));
    gl_Position = viewProjection * vec4(place, 1);
}

#fragment
#use Air
in vec3 place;
in vec4 color;
out vec4 result;
uniform sampler2D _Clouds;
uniform vec4 _Sheet = vec4(8, 14, 1, 0.1); // distances of both banks from the center, speed of the current, scale of the ripples

void main()
{
    // Use a whole number of repetitions, so that the pattern has no seam.
    float far = length(place.xz), run = time.x * 0.011 * _Sheet.z;
    vec2 stream = vec2(atan(place.x, place.z) * 0.159155 * 6, far * _Sheet.w);
    float slow = texture(_Clouds, stream + vec2(run, 0)).r, quick = texture(_Clouds, stream * vec2(3, 2.6) + vec2(run * 2.3, 0.37)).r;
    float wave = slow * 0.6 + quick * 0.4;

    vec3 view = normalize(eye.xyz - place);
    float mirrored = pow(1 - view.y, 2.2);
    vec3 c = mix(color.rgb, airAt(40), clamp(mirrored * 0.75 + (wave - 0.5) * 0.5, 0, 1));
    c += 0.16 * smoothstep(0.035, 0.0, abs(wave - 0.56)) + 0.30 * smoothstep(0.66, 0.70, quick * 0.7 + slow * 0.3);
    float bank = min(far - _Sheet.x, _Sheet.y - far) + (quick - 0.5) * 0.9;
    c = mix(c, airAt(60) * 1.08, smoothstep(0.34, 0.20, bank) * 0.75);
    result = vec4(throughAir(c, place), sharpness(place));
}
