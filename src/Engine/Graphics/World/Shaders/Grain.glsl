// What a surface is made of, and how uneven stone is.
const int cloth = 0, skin = 1, hair = 2, metal = 3, lacquer = 4, glow = 5, stone = 6, snow = 7;
uniform sampler2D _Clouds;

int matterOf(vec4 color) { return int(color.a * 255 / 32); }

float grainAt(vec3 place)
{
    return 0.80 + 0.40 * (texture(_Clouds, place.xz * 0.13 + place.y * 0.21).r * 0.65 + texture(_Clouds, place.zx * 0.47 - place.y * 0.33).r * 0.35);
}
