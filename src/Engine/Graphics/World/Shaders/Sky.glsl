// A wash of colour behind everything, from the top of the picture to its lower edge, or from high up to the horizon.
#queue 1000
#depth none
#vertex
layout(location = 0) in vec3 position;
out float up;
uniform float _High = 0;

void main()
{
    up = position.y * 0.5 + 0.5;
    gl_Position = vec4(position.x, -position.y, 0, 1);
    if (_High <= 0) return;
    // The rows of the matrix point to the right, up and forward.
    mat4 rows = transpose(viewProjection);
    up = (rows[3].y + rows[0].y * gl_Position.x / dot(rows[0].xyz, rows[0].xyz) + rows[1].y * gl_Position.y / dot(rows[1].xyz, rows[1].xyz)) / _High;
}

#fragment
in float up;
out vec4 result;
uniform vec4 _Top = vec4(0.23, 0.19, 0.35, 1);
uniform vec4 _Low = vec4(0.49, 0.44, 0.63, 1);

void main() { result = mix(_Low, _Top, clamp(up, 0, 1)); }
