// A fast bloom with dark corners. The bright parts of the image are blurred and added to it.
#use Effect
uniform vec4 _ThresholdParams = vec4(1, -0.25, 0, 0);
uniform float _Spread = 1;
uniform float _BloomIntensity = 0.2;

#pass bright
vec4 paint() { return vec4(max(texture(_MainTex, uv).rgb * _ThresholdParams.x + _ThresholdParams.y, 0), 1); }

#pass blur
vec4 paint()
{
    vec2 step = _Spread / vec2(textureSize(_MainTex, 0));
    return (texture(_MainTex, uv + step) + texture(_MainTex, uv - step) + texture(_MainTex, uv + vec2(step.x, -step.y)) + texture(_MainTex, uv + vec2(-step.x, step.y))) / 4;
}

#pass bloom
uniform sampler2D _BloomTex;
vec4 paint() { return texture(_MainTex, uv) + texture(_BloomTex, uv) * _BloomIntensity; }

#pass compose
uniform sampler2D _BloomTex;
uniform vec4 _VignetteColor = vec4(0, 0, 0, 1);
uniform float _VignetteIntensity = 0.1;

vec4 paint()
{
    vec4 c = texture(_MainTex, uv);
    c.rgb += texture(_BloomTex, uv).rgb * _BloomIntensity;
    vec2 p = uv - 0.5;
    return vec4(mix(c.rgb, _VignetteColor.rgb, clamp(dot(p, p) * 4 * _VignetteIntensity, 0, 1)), c.a);
}
