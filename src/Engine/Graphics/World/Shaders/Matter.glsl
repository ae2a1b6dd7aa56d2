// Kinds of surfaces, and how each reacts to light. The opacity of a vertex color contains the kind.
const int cloth = 0, skin = 1, hair = 2, metal = 3, lacquer = 4, glow = 5, stone = 6, snow = 7;
uniform sampler2D _Clouds;
uniform vec4 _Sun = vec4(0.42, 0.80, 0.52, 0); // xyz: direction to the sun; w: strength of its shadows, from 0 to 1
uniform float _Mirrors = 1; // 1 if metal reflects sky and ground, otherwise 0
uniform vec4 _Ambient = vec4(0.68, 0.61, 0.77, 1);
uniform vec4 _RimColor = vec4(0.62, 0.58, 0.80, 1);

int matterOf(vec4 color) { return int(color.a * 255 / 32); }
float softnessOf(vec4 color) { return max(0, fract(color.a * 255 / 32) * 32 - 16) / 15; }

// Returns the brightness of stone, which varies with the position.
float grainAt(vec3 place)
{
    return 0.80 + 0.40 * texture(_Clouds, place.xz * 0.20 + place.y * 0.31).r;
}

// Returns the color of light in the shadow. It depends on the ambient light.
vec3 shadeOn(int matter, vec3 N)
{
    vec3 shade = _Ambient.rgb * (0.88 + 0.24 * N.y);
    if (matter == skin) shade = mix(shade, vec3(0.93, 0.68, 0.66), 0.6);
    if (matter == hair) shade = mix(shade, vec3(0.82, 0.72, 0.72), 0.5);
    if (matter == stone) shade = mix(shade, vec3(dot(shade, vec3(0.33))) * vec3(0.93, 0.90, 1.02), 0.6);
    return shade;
}

// Returns the soft highlight of silk, from 0 to 1. It ignores the vertical direction, so that it follows every fold.
float silkTo(vec3 N, vec3 H) { return smoothstep(0.35, 1.0, dot(N.xz, H.xz) * inversesqrt(dot(N.xz, N.xz) * dot(H.xz, H.xz) + 0.001)); }

// Returns the reflection of sky and ground in metal. Its dark parts keep the color of the metal.
vec3 mirroredIn(vec3 base, vec3 N, vec3 V)
{
    float up = _Mirrors > 0 ? reflect(-V, N).y : 0;
    return 0.62 * base + 0.10 + 0.40 * smoothstep(-0.25, -0.05, up) + 0.22 * smoothstep(0.35, 0.45, up);
}

// Returns the rim light on the side opposite to the sun.
vec3 rimOn(vec3 base, vec3 N, vec3 V, vec3 L)
{
    float rim = smoothstep(0.62, 0.78, 1 - abs(dot(N, V))) * smoothstep(-0.2, 0.6, dot(N, normalize(vec3(-L.x, 0.15, -L.z))));
    return _RimColor.rgb * rim * (0.15 + 0.85 * base);
}
