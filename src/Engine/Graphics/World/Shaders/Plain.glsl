// Scenery and furniture. Light is calculated per vertex; only shadows and the image of PAINTED models are calculated per pixel.
// With OPEN, the model gets the light of a stage and is blurred in the distance.
// This saves time without a GPU, because many surfaces of such models hide each other.
#pass paint
#vertex
#use Lamps
#use Matter
uniform mat4 _ShadowMatrix;
uniform float _TakesShadows = 1;
uniform vec4 _SunColor = vec4(1.03, 0.99, 0.93, 1);
out vec3 shaded; // color in the shadow
out vec3 sunlit; // what sunlight adds to the color
out vec2 steps; // progress in each of the two steps from shadow to light
out vec4 inShadowMap; // w: strength of a shadow at this position
#ifdef OPEN
out float sharp;
#endif
#ifdef BACKDROP
out vec2 fading;
#endif
#ifdef PAINTED
uniform sampler2D _Diffuse;
out vec3 place;
out vec3 normal;
out vec3 toEye;
out vec2 uv;
out vec4 color;
out vec3 before; // fog and rim light that are added to the color
#endif

void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec3 at = inWind(placed(x, y, z, vec4(position, 1)));
    gl_Position = viewProjection * vec4(at, 1);

    vec3 N = normalize(placed(x, y, z, vec4(unpack(packedNormal), 0))), V = normalize(eye.xyz - at), L = _Sun.xyz;
    int matter = matterOf(vertexColor);
#ifdef PAINTED
    vec3 base = vec3(1);
#else
    vec3 base = vertexColor.rgb;
    if (matter == stone) base *= grainAt(at);
#endif
    vec3 shade = shadeOn(matter, N);
    shaded = base * shade;
    sunlit = base * (_SunColor.rgb - shade);
#ifdef OPEN
    vec3 light = onStage(at);
    shaded *= light;
    sunlit *= light;
    sharp = sharpness(at);
#endif
    shaded += base * lampsAt(at, N);
    float gloss = smoothstep(0.90, 0.97, dot(N, normalize(L + V)));
    if (matter == metal)
    {
        vec3 mirrored = mirroredIn(base, N, V);
        shaded *= mirrored;
        sunlit = sunlit * mirrored + 0.35 * base * gloss;
    }
    else if (matter == lacquer) sunlit += vec3(0.20, 0.17, 0.18) * gloss;

    vec3 rim = vec3(0);
    if (matter == glow)
    {
        shaded = base * 1.25;
        sunlit = vec3(0);
    }
    else if (matter < stone) rim = rimOn(vertexColor.rgb, N, V, L);
#ifdef OPEN
    rim *= 1 - smoothstep(0.9, 1.0, N.y); // Flat upper sides have no rim light, even if the camera looks along them.
#endif

    vec4 air = airBefore(at);
    sunlit *= 1 - air.a;
#ifdef PAINTED
    shaded *= 1 - air.a;
    before = mix(rim, air.rgb, air.a);
    place = at;
    normal = N;
    toEye = V;
    color = vertexColor;
    // Seen from above, with 100 pixels per world unit.
    uv = vec2(position.x, -position.z) * 100 / vec2(textureSize(_Diffuse, 0)) + 0.5;
#else
    shaded = mix(shaded + rim, air.rgb, air.a);
#endif
#ifdef BACKDROP
    fading = givingWay(at);
#endif

    float slope = dot(N, L), edge = matter >= stone ? 0.10 : 0.035;
    steps = vec2(slope - 0.02, (slope - 0.50) / 2) / edge * 0.5 + 0.5;
    vec3 inMap = (_ShadowMatrix * vec4(at + N * 0.012, 1)).xyz;
    inShadowMap = vec4(inMap * 0.5 + 0.5, any(greaterThan(abs(inMap), vec3(1))) ? 0 : _Sun.w * _TakesShadows);
    inShadowMap.z -= 0.0009 + 0.0016 * (1 - clamp(slope, 0, 1));
}

#fragment
in vec3 shaded;
in vec3 sunlit;
in vec2 steps;
in vec4 inShadowMap;
#ifdef OPEN
in float sharp;
#else
const float sharp = 1;
#endif
out vec4 result;
uniform sampler2DShadow _ShadowMap;
#ifdef PAINTED
#use Matter
in vec3 place;
in vec3 normal;
in vec3 toEye;
in vec2 uv;
in vec4 color;
in vec3 before;
uniform sampler2D _Diffuse;
#endif

void main()
{
#ifdef BACKDROP
    giveWay();
#endif
    vec2 light = smoothstep(0, 1, steps);
    float lit = 0.62 * light.x + 0.38 * light.y;
#ifndef SHADOWLESS
    lit *= 1 - inShadowMap.w * (1 - texture(_ShadowMap, inShadowMap.xyz));
#endif
#ifdef PAINTED
    vec4 painted = texture(_Diffuse, uv, -0.6);
    float shown = step(max(abs(uv.x - 0.5), abs(uv.y - 0.5)), 0.499) * smoothstep(0.80, 0.92, normal.y);
    float wet = (1 - painted.a) * shown;
    // Puddles reflect clouds. On other upper sides, the same pattern gives long shadows that move in the wind.
    vec2 away = normalize(_Sun.xz);
    vec2 spot = wet > 0.1 ? place.xz * vec2(0.22, 0.45) - toEye.xz * 0.35 + time.x * 0.004
        : shown > 0.5 ? vec2(dot(place.xz, away) * 0.03, dot(place.xz, vec2(-away.y, away.x)) * 0.12) + time.x * vec2(0.002, 0.005) : vec2(place.x + place.z, place.y) * 0.8;
    float fine = textureLod(_Clouds, spot, 1).r; // fixed mipmap, because an automatic one would show an edge around puddles
    if (shown > 0.5) lit *= 1 - 0.7 * _Sun.w * smoothstep(0.54, 0.46, fine);
    // The sides of stone have flakes with sharp edges.
    float grain = matterOf(color) == stone && shown < 0.5 ? 0.84 + 0.09 * smoothstep(0.40, 0.43, fine) + 0.10 * smoothstep(0.57, 0.60, fine) : 1;
    // Sides become darker toward the ground.
    vec3 base = mix(color.rgb * mix(0.68, 1.06, smoothstep(0, 1, place.y)), painted.rgb, shown) * grain;
    vec3 c = base * (shaded + sunlit * lit) + before;
    // Puddles reflect more clouds at a flatter viewing angle.
    result = vec4(mix(c, _HazeColor.rgb, wet * (0.14 + 0.62 * smoothstep(0.46 + 0.18 * toEye.y, 0.66 + 0.18 * toEye.y, fine))), sharp);
#else
    result = vec4(shaded + sunlit * lit, sharp);
#endif
#ifdef OPACITY
    result *= OPACITY;
#endif
}
