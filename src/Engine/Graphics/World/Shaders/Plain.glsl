// Things without pictures whose corners are close together: all but the sun is reckoned there.
// Without a graphics card every pixel, seen or hidden, costs whatever a shader can do, and much of such things stands before each other.
#define SMALL
#use Air
#use Model

#pass paint
#vertex
#use Lamps
#use Matter
uniform mat4 _ShadowMatrix;
uniform float _TakesShadows = 1;
uniform vec4 _SunColor = vec4(1.03, 0.99, 0.93, 1);
out vec3 shaded;      // its colour where the sun does not reach
out vec3 sunlit;      // what the sun adds to it
out vec2 steps;       // how far it is into each of the two steps of light
out vec4 inShadowMap; // the fourth is how dark a shadow would be

void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec3 place = placed(x, y, z, vec4(position, 1));
    gl_Position = viewProjection * vec4(place, 1);

    vec3 N = normalize(placed(x, y, z, vec4(unpack(packedNormal), 0))), V = normalize(eye.xyz - place), L = _Sun.xyz;
    int matter = matterOf(vertexColor);
    vec3 base = vertexColor.rgb;
    if (matter == stone) base *= grainAt(place);
    vec3 shade = shadeOn(matter, N);
    shaded = base * (shade + lampsAt(place, N));
    sunlit = base * (_SunColor.rgb - shade);
    float gloss = smoothstep(0.90, 0.97, dot(N, normalize(L + V)));
    if (matter == metal)
    {
        float mirrored = mirroredIn(N, V);
        shaded *= mirrored;
        sunlit = sunlit * mirrored + 0.35 * base * gloss;
    }
    else if (matter == lacquer) sunlit += vec3(0.20, 0.17, 0.18) * gloss;

    if (matter == glow)
    {
        shaded = base * 1.25;
        sunlit = vec3(0);
    }
    else if (matter < stone) shaded += rimOn(base, N, V, L);

    vec4 air = airBefore(place);
    shaded = mix(shaded, air.rgb, air.a);
    sunlit *= 1 - air.a;

    float slope = dot(N, L), edge = matter >= stone ? 0.10 : 0.035;
    steps = vec2(slope - 0.02, (slope - 0.50) / 2) / edge * 0.5 + 0.5;
    vec3 inMap = (_ShadowMatrix * vec4(place + N * 0.012, 1)).xyz;
    inShadowMap = vec4(inMap * 0.5 + 0.5, any(greaterThan(abs(inMap), vec3(1))) ? 0 : _Sun.w * _TakesShadows);
    inShadowMap.z -= 0.0009 + 0.0016 * (1 - clamp(slope, 0, 1));
}

#fragment
in vec3 shaded;
in vec3 sunlit;
in vec2 steps;
in vec4 inShadowMap;
out vec4 result;
uniform sampler2DShadow _ShadowMap;

void main()
{
    vec2 light = smoothstep(0, 1, steps);
    float lit = 0.62 * light.x + 0.38 * light.y;
#ifndef SHADOWLESS
    lit *= 1 - inShadowMap.w * (1 - texture(_ShadowMap, inShadowMap.xyz));
#endif
    result = vec4(shaded + sunlit * lit, 1);
#ifdef OPACITY
    result *= OPACITY;
#endif
}
