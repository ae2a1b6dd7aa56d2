// The corners of a mesh, carried by its bones. A stiff shape has one: its place in the world.
#vertex
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 packedNormal;
layout(location = 2) in vec4 packedLine;
layout(location = 3) in vec2 positionInPicture;
layout(location = 4) in vec4 vertexColor;
layout(location = 5) in vec4 joints;
layout(location = 6) in vec4 shares;
uniform vec4 _Bones[96];
uniform vec4 _Floor; // the plane that a figure stands on; nothing for a stiff shape

// Three rows of the matrix that moves this corner.
void findPlace(out vec4 x, out vec4 y, out vec4 z)
{
    ivec4 first = ivec4(joints * 255 + 0.5) * 3;
    x = _Bones[first.x] * shares.x;
    y = _Bones[first.x + 1] * shares.x;
    z = _Bones[first.x + 2] * shares.x;
    if (shares.x > 0.999) return;
    x += _Bones[first.y] * shares.y + _Bones[first.z] * shares.z + _Bones[first.w] * shares.w;
    y += _Bones[first.y + 1] * shares.y + _Bones[first.z + 1] * shares.z + _Bones[first.w + 1] * shares.w;
    z += _Bones[first.y + 2] * shares.y + _Bones[first.z + 2] * shares.z + _Bones[first.w + 2] * shares.w;
}

vec3 unpack(vec4 bytes) { return (bytes.xyz * 255 - 128) / 127; }

// A skirt that would sink into the floor lies on it.
vec3 placed(vec4 x, vec4 y, vec4 z, vec4 point)
{
    vec3 place = vec3(dot(x, point), dot(y, point), dot(z, point));
    return place + _Floor.xyz * (max(0, 0.02 - dot(_Floor, vec4(place, 1))) * point.w);
}

// For shapes of which nothing but the place is asked.
vec3 placed()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    return placed(x, y, z, vec4(position, 1));
}
