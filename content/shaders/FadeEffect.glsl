// Fades to a color from one side. A texture defines the shape of the edge.
#use Effect
uniform sampler2D _FadeTex;
uniform vec4 _Color = vec4(0, 0, 0, 1);
uniform vec4 _FadeVector = vec4(1, 0, 1, 0); // direction of the texture (xy) and of the fade (zw)
uniform float _FadeValue = 1;                // 1 changes nothing, -1 covers the whole image
uniform float _AlphaChanel = 0;              // 1 to use the opacity of the texture instead of its brightness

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
