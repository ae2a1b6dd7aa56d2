// Covers the image with a color that comes in from one side. A texture gives it a rough edge.
#use Effect
uniform sampler2D _FadeTex;
uniform vec4 _Color = vec4(0, 0, 0, 1);
uniform vec4 _FadeVector = vec4(1, 0, 1, 0); // xy: cosine and sine of the texture's rotation; zw: direction from which the color comes
uniform float _FadeValue = 1; // from 1 (no color) to -1 (color everywhere)
uniform float _AlphaChanel = 0; // 1 to use the opacity of the texture, 0 to use its red channel

vec4 paint()
{
    vec2 p = uv - 0.5;
    vec2 turned = vec2(p.x * _FadeVector.x - p.y * _FadeVector.y, p.x * _FadeVector.y + p.y * _FadeVector.x) + 0.5;
    vec4 grain = texture(_FadeTex, turned);
    float edge = clamp(dot(p, vec2(_FadeVector.z, -_FadeVector.w)) * 2, -1, 1) * 0.6 + (mix(grain.r, grain.a, _AlphaChanel) - 0.5) * 0.4;
    float cover = smoothstep(_FadeValue - 0.15, _FadeValue + 0.15, edge);
    vec4 c = texture(_MainTex, uv);
    return vec4(mix(c.rgb, _Color.rgb, cover * _Color.a), c.a);
}
