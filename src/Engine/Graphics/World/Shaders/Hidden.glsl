// Shows the hidden parts of a unit through the scenery, in the color of its side. The color is mixed with the scenery, so that it does not look like a separate
// object.
// The color is calculated per vertex, because most pixels of this shape are not visible.
#blend lightest
#queue 2100
#depth behind
#use Model
#vertex
out vec4 color;
const float within = 0.5; // minimum depth behind another object, in world units; a unit that only stands in a bush is not hidden
uniform float _IsFriend;
uniform vec4 _FriendBlockedColor = vec4(0.30, 0.72, 0.52, 1);
uniform vec4 _FriendBlockedOutlineColor = vec4(0.75, 1, 0.82, 1);
uniform vec4 _EnemyBlockedColor = vec4(0.72, 0.26, 0.24, 1);
uniform vec4 _EnemyBlockedOutlineColor = vec4(1, 0.68, 0.56, 1);
uniform float _OutlineWidth_Blocked;

void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    vec3 place = placed(x, y, z, vec4(position, 1)), view = normalize(eye.xyz - place);
    gl_Position = viewProjection * vec4(place, 1);
    vec4 nearer = viewProjection * vec4(place + view * within, 1);
    gl_Position.z = nearer.z / nearer.w * gl_Position.w;

    float width = 0.275 * _OutlineWidth_Blocked;
    float edge = smoothstep(1 - width, 1.3 - width, 1 - abs(dot(normalize(placed(x, y, z, vec4(unpack(packedNormal), 0))), view)));
    color = _IsFriend > 0.5 ? mix(_FriendBlockedColor, _FriendBlockedOutlineColor, edge) : mix(_EnemyBlockedColor, _EnemyBlockedOutlineColor, edge);
}

#fragment
in vec4 color;
out vec4 result;

void main() { result = color; }
