// Shapes of projectors on the ground. The upper edge of the shape points in the up direction of the projector.
#queue 2950
#blend alpha
#depth read
#cull none

#vertex
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 positionInTexture;
out vec3 place;
out vec2 uv;

void main()
{
    place = position;
    uv = positionInTexture;
    gl_Position = viewProjection * vec4(position, 1);
}

#use Marking
