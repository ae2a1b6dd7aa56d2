// Marks the selected object in a tool. With a _ColorFactor of 1, it covers the object with a transparent color; with 0, it mixes the color into the surface.
#queue 2900
#blend alpha
#depth read write
#tag RenderType Transparent
#use Model
#vertex
out vec2 uv;
out vec4 color;

void main()
{
    uv = positionInPicture;
    color = vertexColor;
    gl_Position = viewProjection * vec4(placed(), 1);
    // Move the marking slightly toward the camera, because the object itself is at the same depth.
    gl_Position.z -= 0.0004 * gl_Position.w;
}

#fragment
in vec2 uv;
in vec4 color;
out vec4 result;
uniform vec4 _Color = vec4(1, 0, 0, 0.47);
uniform float _ColorFactor = 1;
uniform sampler2D _MainTex;
uniform vec4 _Diffuse_Scale = vec4(1, 1, 0, 0);
uniform vec4 _Diffuse_Offset;

void main()
{
    vec3 base = color.rgb;
    if (uv.y > 0 && uv.y < 1)
    {
        vec4 drawn = texture(_MainTex, uv * _Diffuse_Scale.xy + vec2(_Diffuse_Offset.x, -_Diffuse_Offset.y));
        base = base * (1 - drawn.a) + drawn.rgb;
    }
    base = mix(mix(base, _Color.rgb, _Color.a), _Color.rgb, _ColorFactor);
    result = vec4(base, 1) * mix(1, _Color.a, _ColorFactor);
}
