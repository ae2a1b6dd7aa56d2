// Resets the depth inside a hole after the wall has been rendered, so that the scenery behind it becomes visible.
#queue 1700
#depth write
#color none
#use Model
#vertex
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    // Only the flat opening: the wall hides the rest. At a small angle to the wall, nothing is reset, because the end of the wall may hide the opening.
    vec3 middle = placed(x, y, z, vec4(0, 0, 0, 1)), inward = placed(x, y, z, vec4(0, 0, 1, 0));
    bool isOpen = dot(normalize(inward), normalize(eye.xyz - middle)) > 0.12;
    gl_Position = isOpen ? (viewProjection * vec4(placed(x, y, z, vec4(position.xy, 0, 1)), 1)).xyww : vec4(0, 0, 2, 1);
}
#fragment
void main() { }
