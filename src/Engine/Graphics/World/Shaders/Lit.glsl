// Characters: light in two steps, reflections that depend on the material, face textures, hair and dyes.
// Slowly changing values are calculated per vertex. Without a GPU, every pixel takes the time of the whole shader, even if a condition skips a part.
#pass paint
#vertex
#use Lamps
#use Matter
out vec3 place;
out vec3 normal;
out vec2 uv;
out vec4 color;
out vec3 inShadowMap;
out vec3 lamps;
out vec3 standing;
out vec4 air;
out vec2 besideSun;
uniform mat4 _ShadowMatrix;
uniform float _Tall = 0; // height of a character whose feet are darker than the head, in world units; 0 for none

void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    place = inWind(placed(x, y, z, vec4(position, 1)));
    // If the model is scaled flat, the normals must turn toward the flat side.
    normal = normalize(unpack(packedNormal) * mat3(cross(y.xyz, z.xyz), cross(z.xyz, x.xyz), cross(x.xyz, y.xyz)));
    uv = positionInPicture;
    color = vertexColor;
    inShadowMap = (_ShadowMatrix * vec4(place + normal * 0.012, 1)).xyz * 0.5 + 0.5;
    gl_Position = viewProjection * vec4(place, 1);
    air = airBefore(place);
    lamps = lampsAt(place, normal);
    vec3 V = normalize(eye.xyz - place);
    // On a stage, additional light comes from the camera, so that faces are visible.
    if (_Stage > 0 && matterOf(color) != metal) lamps += 0.22 * max(0, dot(normal, V));
    besideSun = normalize(V.xz + 1.3 * (_Sun.xz - dot(_Sun.xz, V.xz) * V.xz));
    if (matterOf(color) == stone) color.rgb *= grainAt(place);
    standing = mix(onStage(place), vec3(1), 0.7); // Characters outside of the stage light stay visible.
    if (_Tall > 0) standing *= mix(vec3(0.82, 0.78, 0.86), vec3(1.04, 1.03, 1), smoothstep(0, 1.15 * _Tall, position.y));
    if (matterOf(color) == cloth) standing *= 1 + softnessOf(color) * (0.20 * silkTo(normal, _Sun.xyz + V) - 0.06);
}

#fragment
in vec3 place;
in vec3 normal;
in vec2 uv;
in vec4 color;
in vec3 inShadowMap;
in vec3 lamps;
in vec3 standing;
in vec4 air;
in vec2 besideSun; // direction to the camera, turned slightly toward the sun
out vec4 result;
#use Matter

uniform vec4 _SunColor = vec4(1.03, 0.99, 0.93, 1);
uniform float _TakesShadows = 1;
uniform sampler2DShadow _ShadowMap;
uniform vec4 _ShadowTexel = vec4(0.0005, 0, 0, 0);

uniform sampler2D _Diffuse; // covers the vertex colors
uniform vec4 _Diffuse_Scale = vec4(1, 1, 0, 0);
uniform vec4 _Diffuse_Offset;
uniform vec4 _DyeColor = vec4(0, 0, 0, 0); // colors the gray parts; opacity 0 for no dye
uniform vec4 _TintColor = vec4(0, 0, 0, 0); // covers the result; _GhostColor then covers _TintColor
uniform vec4 _GhostColor = vec4(0, 0, 0, 0);
uniform float _DissolveValue = 1; // 1 for a complete character, 0 for an invisible one

#ifdef SHADOWLESS
float reached(float slope, float nearest) { return 1.0; }
#else
float reached(float slope, float nearest)
{
    if (_Sun.w * _TakesShadows <= 0 || any(lessThan(inShadowMap, vec3(0))) || any(greaterThan(inShadowMap, vec3(1)))) return 1.0;
    float depth = inShadowMap.z - nearest - 0.0009 - 0.0016 * (1 - clamp(slope, 0, 1));
    vec2 step = _ShadowTexel.xx;
    float share = (texture(_ShadowMap, vec3(inShadowMap.xy - step, depth)) + texture(_ShadowMap, vec3(inShadowMap.xy + vec2(step.x, -step.y), depth))
        + texture(_ShadowMap, vec3(inShadowMap.xy + vec2(-step.x, step.y), depth)) + texture(_ShadowMap, vec3(inShadowMap.xy + step, depth))) / 4;
    return mix(1.0, smoothstep(0.15, 0.85, share), _Sun.w);
}
#endif

void main()
{
    vec3 N = normalize(normal), V = normalize(eye.xyz - place), L = _Sun.xyz, H = normalize(L + V);
    int matter = matterOf(color);
    vec3 base = color.rgb;
#ifdef DISSOLVE
    float grain = texture(_Clouds, vec2(place.x + place.z, place.y) * 0.6).r;
    if (grain > _DissolveValue * 1.1 - 0.05) discard;
#endif

    vec4 drawn = vec4(0);
    if (uv.y > 0 && (uv.y < 1 || uv.y > 1.9))
    {
        // Use a finer mipmap. Otherwise, eyes are blurred at the distance of a battle.
        drawn = texture(_Diffuse, uv * _Diffuse_Scale.xy + vec2(_Diffuse_Offset.x, -_Diffuse_Offset.y), -0.9);
        base = base * (1 - drawn.a) + drawn.rgb;
    }
    if (_DyeColor.a > 0)
    {
        float bright = max(base.r, max(base.g, base.b)), grey = min(base.r, min(base.g, base.b)) / max(bright, 0.01);
        base = mix(base, bright * _DyeColor.rgb, _DyeColor.a * smoothstep(0.7, 0.9, grey));
    }

    // As in a drawing: a clear edge between light and shadow, and saturated instead of gray shadows.
    float slope = dot(N, L);
    // Ignore shadows from nearby parts on faces and hair. Each lock would cast a disturbing shadow.
    float sun = reached(slope, _Diffuse_Scale.x < 1 || matter == hair ? 0.012 : 0);
    float edge = matter >= stone ? 0.10 : 0.035;
    float lit = smoothstep(0.36 - edge, 0.36 + edge, slope) * sun;
    vec3 shade = mix(shadeOn(matter, N), vec3(1), 0.06) * (0.65 + 0.40 * base / max(max(base.r, base.g), max(base.b, 0.05)));
    if (matter == skin)
    {
        // Faces never get the full shadow, even if the sun is behind them.
        lit = 0.45 + 0.45 * smoothstep(-0.22, -0.08, slope) * sun;
        shade = mix(shadeOn(matter, N), vec3(1), 0.55);
    }
    vec3 light = mix(shade, _SunColor.rgb, lit) * standing + lamps;
    // Skin keeps its color in any light, and its brightness has a minimum.
    if (matter == skin) light = max(mix(light, vec3(dot(light, vec3(0.33))), 0.3), vec3(0.78, 0.70, 0.68));
    // Limit strong light, so that colors do not turn white. Pale skin becomes warmer.
    vec3 over = max(light - (matter == skin ? 0.80 : 0.92), 0);
    vec3 c = base * (light - over + over / (1 + (matter == skin ? vec3(1.8, 3.9, 4.1) : vec3(4)) * over));
    // The half of a face that is turned away from the sun has a soft warm shadow. It does not apply to eyes and hands.
    if (matter == skin && _Diffuse_Scale.x < 1) c *= mix(vec3(0.93, 0.84, 0.82), vec3(1), max(drawn.a, smoothstep(0.50, 0.82, dot(N.xz, besideSun) + 0.2 * N.y)));
    if (matter == hair)
    {
        // A highlight around the head, independent of the sun. The hair texture divides it into strands.
        float off = abs(N.y - 0.52) + 0.30 * (drawn.a - 1.5 * dot(drawn.rgb, vec3(0.33)));
        float band = (0.30 * smoothstep(0.28, 0.22, off) + 0.70 * smoothstep(0.14, 0.11, off)) * (0.60 + 0.40 * lit);
        c = 0.89 * c + (vec3(0.07, 0.06, 0.06) + 0.90 * base) * (band * (1.12 - max(base.r, max(base.g, base.b))));
    }
    // Metal has a white highlight, also if it is gold.
    if (matter == metal) c = mix(0.92 * c * mirroredIn(base, N, V), vec3(1, 0.97, 0.88), 0.4 * smoothstep(0.90, 0.97, dot(N, H)));
    // Leather and lacquer have one sharp highlight in their own color.
    else if (matter == lacquer) c += (0.22 * base + 0.05) * (smoothstep(0.88, 0.90, dot(N, H)) * max(sun, 0.3));

    // Fire and lanterns are brightest in the middle and more saturated at the edge.
    if (matter == glow) c = mix(base * base, base * 1.35, smoothstep(0.05, 0.75, dot(N, V)));
    // Rim light. It is stronger on a stage, to separate characters from a ground of the same color. Hair uses its own color.
    else if (matter < stone) c += rimOn(base, N, V, L) * (_Stage > 0 ? 1.7 : 1.0) * (matter == skin ? vec3(0.44, 0.30, 0.20) : matter == hair ? 0.8 * base + 0.08 : vec3(1.1));
    c = mix(mix(c, _TintColor.rgb, _TintColor.a), _GhostColor.rgb, _GhostColor.a);
#ifdef DISSOLVE
    c += vec3(1.0, 0.62, 0.25) * smoothstep(0.10, 0.0, _DissolveValue * 1.1 - 0.05 - grain) * step(_DissolveValue, 0.999);
#endif
    result = vec4(mix(c, air.rgb, air.a), 1);
#ifdef PHANTOM
    result = min(result * opacity(), vec4(1)); // an opacity above 1 makes it glow
#endif
}
