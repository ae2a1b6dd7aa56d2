// Shapes of projectors on flat upper sides of models.
#queue 2950
#blend alpha
#depth read
#cull none
#use Model
#vertex
uniform vec4 _Middle;
uniform vec4 _Across; // direction to the right edge of the shape, divided by the square of its length; _Along is the same for the upper edge
uniform vec4 _Along;
out vec3 place;
out vec2 uv;
out float slope;

void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    place = placed(x, y, z, vec4(position, 1));
    slope = normalize(placed(x, y, z, vec4(unpack(packedNormal), 0))).y;
    vec3 way = place - _Middle.xyz;
    uv = vec2(0.5 + dot(way, _Across.xyz) / 2, 0.5 - dot(way, _Along.xyz) / 2);
    gl_Position = viewProjection * vec4(place, 1);
    // Move the shape slightly toward the camera. Otherwise, it flickers on the surface.
    vec4 nearer = viewProjection * vec4(place + normalize(eye.xyz - place) * 0.03, 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;
}

#fragment
in float slope;
#define BEYOND (any(greaterThan(abs(uv - 0.5), vec2(0.5))) || slope < 0.9)
#use Marking
