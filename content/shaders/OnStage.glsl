// Adapts a portrait to the light of its background: warm toward the light source, darker away from it, with a rim light, with haze on its lower part, and dark
// behind the dialog text.
#cells 32
#define PREPARES
uniform vec4 _StageSun = vec4(0, 0.5, 0, 0); // xy: position of the light on the screen, from -1 to 1; z: 1 if the position is relative to the portrait
uniform vec4 _StageLight = vec4(1);
uniform vec4 _StageShade = vec4(1);
uniform vec4 _StageRim = vec4(0);
uniform vec4 _StageFloor = vec4(90, 380, 0, 0); // xy: heights between which the light increases, in UI units
uniform vec4 _StageAir = vec4(0); // haze in front of the lower half of the body
uniform vec4 _Face = vec4(-9, -9, 0, 0); // position of the face in the texture, from the upper left corner
#use Flat

#vertex
uniform sampler2D _MainTex;
out vec3 light, shade, air;
out vec2 toLight;
out float face, sun;

void prepare()
{
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 unit = size.yy / size; // in fractions of the portrait's height
    vec2 onScreen = gl_Position.xy / gl_Position.w;
    vec2 place = mix(onScreen, uv * 2 - 1, _StageSun.z) * vec2(1, -1); // the rendered image is upside down
    float height = (1 - onScreen.y) / 2 * targetSize.y * max(1920 * targetSize.z, 1080 * targetSize.w); // height on the screen, in UI units

    vec2 way = (_StageSun.xy - place) * vec2(1.6, -0.9);
    toLight = way / max(length(way), 0.3) * unit;
    // The normal is estimated from the opacity: near an edge of the body, the surface is turned to that side.
    float blur = log2(size.y / 40);
    float turned = textureLod(_MainTex, uv - toLight * 0.03, blur).a - textureLod(_MainTex, uv + toLight * 0.03, blur).a;

    float far = smoothstep(0.15, 1.25, length((place - _StageSun.xy) * vec2(1.1, 0.8)));
    float low = 1 - smoothstep(_StageFloor.x, _StageFloor.y, height);
    face = 1 - smoothstep(0.05, 0.13, length((uv - _Face.xy) / unit - vec2(0, 0.02)));
    shade = mix(vec3(1), _StageShade.rgb * 0.62, low);
    light = mix(_StageLight.rgb, _StageShade.rgb, clamp(far - turned * 0.6, 0, 1)) * color.rgb;
    air = _StageAir.rgb * _StageAir.a * low * (1 - face);
    sun = _StageRim.a * (1 - far * 0.6) * (1 - low) * max(turned, 0);
}

#fragment
in vec3 light, shade, air;
in vec2 toLight;
in float face, sun;

// Returns whether a color is skin, from 0 to 1. Skin keeps its color, like the face. Fabric is redder, hair is darker.
float skin(vec3 drawn)
{
    float yellow = drawn.g / max(drawn.r, 0.01);
    return smoothstep(0.52, 0.62, yellow) * (1 - smoothstep(0.9, 1.02, yellow)) * smoothstep(0, 0.16, drawn.r - drawn.b) * smoothstep(0.34, 0.52, drawn.r);
}

float edge()
{
    float fine = round(log2(textureSize(_MainTex, 0).y / 800.0)); // whole number, because a value between two mipmaps would read both
    return 1 - 0.5 * textureLod(_MainTex, uv + toLight * 0.0015, fine).a - 0.5 * textureLod(_MainTex, uv + toLight * 0.003, fine).a;
}

vec4 paint()
{
    vec4 drawn = textureLod(_MainTex, uv, 0);
    // Use a loop instead of a condition: without a GPU, only a loop skips the work.
    float rim = 0;
    for (int i = 0, times = drawn.a * sun > 0.004 ? 1 : 0; i < times; i++) rim = edge();
    float own = max(face, skin(drawn.rgb / max(drawn.a, 0.01)));
    vec3 lit = drawn.rgb * mix(light * (1 + sun * 0.4 * _StageRim.rgb), vec3(1.02, 1, 0.98), own * 0.7) * mix(shade, vec3(1), own * 0.4);
    lit += air * (drawn.a - min(lit, drawn.a)); // haze brightens dark parts
    return vec4(min(mix(lit, _StageRim.rgb * drawn.a, rim * sun * (1 - own) * 0.7), drawn.a), drawn.a) * color.a;
}
