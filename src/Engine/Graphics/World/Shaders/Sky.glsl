// A color gradient behind all objects, from the top to the bottom of the screen. If _High is set, it ends at the horizon.
#queue 1000
#depth none
#vertex
layout(location = 0) in vec3 position;
out float up;
out vec3 way;
uniform float _High = 0;

void main()
{
    gl_Position = vec4(position.x, -position.y, 0, 1);
    // The rows of the matrix point to the right, up and forward.
    mat4 rows = transpose(viewProjection);
    way = rows[3].xyz + rows[0].xyz * gl_Position.x / dot(rows[0].xyz, rows[0].xyz) + rows[1].xyz * gl_Position.y / dot(rows[1].xyz, rows[1].xyz);
    up = _High > 0 ? way.y / _High : position.y * 0.5 + 0.5;
}

#fragment
in float up;
in vec3 way;
out vec4 result;
uniform vec4 _Top = vec4(0.23, 0.19, 0.35, 1);
uniform vec4 _Low = vec4(0.49, 0.44, 0.63, 1);
uniform vec4 _Glow = vec4(0); // xyz: position around which the sky is lit; w: 0 for none
uniform vec4 _GlowColor = vec4(1);
uniform float _Focus = 0; // distance at which objects start to blur; 0 for no blur

void main()
{
    result = mix(_Low, _Top, clamp(up, 0, 1));
    if (_Glow.w > 0) result = mix(result, _GlowColor, 0.8 * smoothstep(0.88, 1.0, dot(normalize(way), normalize(_Glow.xyz - eye.xyz))));
    if (_Focus > 0) result.a = 0;
}
