// Still, warm water with rings. It reflects the moon and lamps as long, broken streaks.
#tag RenderType Opaque
#cull none
#use Model
#vertex
out vec3 place;
out vec2 own;
out vec4 color;

void main()
{
    place = placed();
    own = position.xz;
    color = vertexColor;
    gl_Position = viewProjection * vec4(place, 1);
}

#fragment
#use Air
in vec3 place;
in vec2 own;
in vec4 color;
out vec4 result;
uniform sampler2D _Clouds;
uniform vec4 _Lamps[6];
uniform vec4 _LampColors[6];
uniform vec4 _Bathers[8]; // xy: position of a character in the water; z: half of the character's width
uniform vec4 _BatherColors[8];
uniform vec4 _Row = vec4(0, 2.4, 1.5, -5.75); // Lanterns on the fence behind the pool: position of one lantern, distance between two, height, and position of the fence
uniform vec4 _Sheet = vec4(6, 5, 0, 60); // xy: half the width and depth of the pool; zw: position of the moon

// Returns the strength of a light's reflection: a streak toward the camera, which becomes wider near the camera.
float streak(vec2 lamp, float height, float wave)
{
    vec2 way = lamp - eye.xz, here = place.xz - eye.xz;
    float far = length(way), along = dot(here, way) / far;
    float aside = (here.x * way.y - here.y * way.x) / far + wave * 0.5;
    float mirrored = height > 0 ? far * (eye.y - place.y) / (eye.y - place.y + height) : along;
    float wide = 0.20 + 0.016 * abs(mirrored - along);
    return exp(-aside * aside / (wide * wide) - (along - mirrored) * (along - mirrored) * 0.10) * step(0, far - along);
}

void main()
{
    float slow = texture(_Clouds, own * vec2(0.05, 0.13) + vec2(time.x * 0.003, -time.x * 0.005)).r;
    float quick = texture(_Clouds, own * vec2(0.16, 0.62) + vec2(-time.x * 0.008, time.x * 0.010)).r;
    float wave = slow + quick - 1;

    // Three drops fall again and again, each time at another position.
    float rings = 0;
    for (int i = 0; i < 3; i++)
    {
        float beat = time.x * 0.19 + i * 0.37, age = fract(beat), number = floor(beat) * 3 + i;
        vec2 drop = vec2(sin(number * 2.4) * 0.72, cos(number * 1.7) * 0.5) * _Sheet.xy;
        float off = length(own - drop) - age * 1.9;
        rings += (1 - age) * (1 - age) * (smoothstep(0.07, 0.0, abs(off)) + 0.6 * smoothstep(0.05, 0.0, abs(off + 0.26)));
    }

    vec3 view = normalize(eye.xyz - place);
    float rim = length(own / _Sheet.xy), mirrored = pow(1 - view.y, 3.0);
    vec3 water = mix(color.rgb, color.rgb * 1.5 + 0.10, smoothstep(0.55, 1.0, rim + wave * 0.12));
    vec3 c = mix(water, _HazeColor.rgb, clamp(mirrored * 0.34 + wave * 0.35, 0, 0.6));

    // The water reflects the fence behind the pool and its row of lanterns.
    vec3 up = vec3(view.x + wave * 0.10, -view.y, view.z) * -1;
    vec2 hit = place.xy + up.xy * (_Row.w - place.z) / max(up.z, 0.05);
    c = mix(c, vec3(0.16, 0.24, 0.32), smoothstep(1.35, 0.75, hit.y) * 0.38);
    vec2 lantern = vec2(mod(hit.x - _Row.x + _Row.y * 0.5, _Row.y) - _Row.y * 0.5, hit.y - _Row.z) / vec2(0.20, 0.42 + 0.3 * wave);
    c = mix(c, vec3(1.0, 0.72, 0.38), exp(-dot(lantern, lantern)) * (0.45 + 0.5 * smoothstep(0.36, 0.62, quick)));

    float broken = smoothstep(0.36, 0.62, quick);
    c = mix(c, vec3(1.0, 0.93, 0.78), streak(_Sheet.zw, 0, wave) * broken * 0.8);
    for (int i = 0; i < 6 && _Lamps[i].w > 0; i++)
        if (_Lamps[i].z > place.z) c = mix(c, _LampColors[i].rgb, min(1, streak(_Lamps[i].xz, _Lamps[i].y - place.y, wave) * (0.45 + 0.55 * broken)));

    // In front of a character, the water has the character's color. Around the character, it always has small waves.
    for (int i = 0; i < 8 && _Bathers[i].z > 0; i++)
    {
        vec2 off = place.xz - _Bathers[i].xy, way = normalize(eye.xz - _Bathers[i].xy);
        float wide = _Bathers[i].z, far = length(off) - wide, before = dot(off, way);
        if (far > 1.5) continue;
        float aside = abs(off.x * way.y - off.y * way.x + wave * 0.35 * before) / wide;
        c = mix(c, mix(water, _BatherColors[i].rgb, 0.78), smoothstep(1.25, 0.6, aside) * step(0, before) * exp(-1.2 * max(0, before - wide * 0.5)));
        rings += 0.5 * exp(-far * far * 620) + max(0, sin(far * 19 - time.x * 1.7 + wave * 2)) * exp(-2.6 * max(0, far)) * 0.8;
    }
    c += vec3(0.80, 0.92, 0.95) * rings * 0.30;
    result = vec4(throughAir(c, place), 1);
}
