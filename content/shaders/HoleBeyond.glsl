// Behind a hole everything is far away again, once the wall is drawn: the scenery, mist and snow out there can be seen.
#queue 1700
#depth write
#color none
#use Model
#vertex
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    // Only the opening: from aside, the wall hides the rest. Where one looks along the wall, its end may hide the opening, too.
    vec3 middle = placed(x, y, z, vec4(0, 0, 0, 1)), inward = placed(x, y, z, vec4(0, 0, 1, 0));
    bool isOpen = dot(normalize(inward), normalize(eye.xyz - middle)) > 0.12;
    gl_Position = isOpen ? (viewProjection * vec4(placed(x, y, z, vec4(position.xy, 0, 1)), 1)).xyww : vec4(0, 0, 2, 1);
}
#fragment
void main() { }
