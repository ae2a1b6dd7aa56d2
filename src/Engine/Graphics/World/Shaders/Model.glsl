// Vertices of a mesh, moved by its joints. A rigid mesh has one joint: its position in the world.
#vertex
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 packedNormal;
layout(location = 2) in vec4 packedLine;
layout(location = 3) in vec2 positionInPicture;
layout(location = 4) in vec4 vertexColor;
layout(location = 5) in vec4 joints;
layout(location = 6) in vec4 shares;
uniform vec4 _Bones[120];
uniform vec4 _Floor; // plane of the ground under a character; 0 for a rigid mesh

// Returns the three rows of the matrix that moves this vertex.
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

// Applies the matrix. Parts of a long skirt that would be under the ground are moved onto it.
vec3 placed(vec4 x, vec4 y, vec4 z, vec4 point)
{
    vec3 place = vec3(dot(x, point), dot(y, point), dot(z, point));
    return place + _Floor.xyz * (max(0, 0.02 - dot(_Floor, vec4(place, 1))) * point.w);
}

#ifdef BACKDROP
// Moves soft parts in the wind. The effect grows with the height. The opacity of the vertex color also contains the softness.
vec3 inWind(vec3 place)
{
    float sways = max(0, mod(vertexColor.a * 255 + 0.5, 32) - 16.5) / 15;
    float gust = sin(time.x * 1.3 - place.x * 0.5 - place.z * 0.2) + 0.5 * sin(time.x * 2.9 - place.x * 1.1 + place.z * 0.8);
    return place + vec3(0.9, 0, 0.4) * (0.07 * sways * max(0, place.y) * (0.4 + gust));
}
#elif defined SURGE
// Moves thrown-up water in waves, which grow with the height.
vec3 inWind(vec3 place)
{
    float run = time.x * 11 - place.y * 4.5;
    return place + vec3(sin(run + place.x * 3.1), 0.9 * sin(run * 0.8 + place.z * 3.7 + place.x), cos(run + place.z * 2.9)) * (0.09 * clamp(place.y, 0, 1.3));
}
#else
vec3 inWind(vec3 place) { return place; }
#endif

// Returns the position of the vertex, for shaders that need nothing else.
vec3 placed()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    return placed(x, y, z, vec4(position, 1));
}
