// Blurs the image in one direction. The first pass blurs a small copy, the second one mixes it with the original.
#use Effect
#pass blur
uniform vec4 _BlurDir;
uniform float _BlurFactor[10];
uniform float _BlurSample = 5;

vec4 paint()
{
    vec4 sum = texture(_MainTex, uv);
    int count = int(_BlurSample);
    for (int i = 0; i < count; i++) sum += texture(_MainTex, uv + _BlurDir.xy * _BlurFactor[i]) + texture(_MainTex, uv - _BlurDir.xy * _BlurFactor[i]);
    return sum / (2 * count + 1);
}

#pass compose
uniform sampler2D _BlurTex;
uniform float _BlurValue = 1;

vec4 paint() { return mix(texture(_MainTex, uv), texture(_BlurTex, uv), clamp(_BlurValue, 0, 1)); }
