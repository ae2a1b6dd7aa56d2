// A wash of colour behind everything, from the top of the picture to its lower edge.
#queue 1000
#depth none
#vertex
layout(location = 0) in vec3 position;
out float up;

void main()
{
    up = position.y * 0.5 + 0.5;
    gl_Position = vec4(position.x, -position.y, 0, 1);
}

#fragment
in float up;
out vec4 result;
uniform vec4 _Top = vec4(0.23, 0.19, 0.35, 1);
uniform vec4 _Low = vec4(0.49, 0.44, 0.63, 1);

void main() { result = mix(_Low, _Top, up); }
