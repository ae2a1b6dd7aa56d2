// Resets the depth in an opening after the wall was rendered. The scenery outside is then visible through it.
#queue 1700
#depth write
#color none
#use Model
#vertex
void main()
{
    vec4 x, y, z;
    findPlace(x, y, z);
    // Reset only the front side of the opening. At a flat viewing angle, the end of the wall may hide it, so do nothing.
    vec3 middle = placed(x, y, z, vec4(0, 0, 0, 1)), inward = placed(x, y, z, vec4(0, 0, 1, 0));
    bool isOpen = dot(normalize(inward), normalize(eye.xyz - middle)) > 0.12;
    gl_Position = isOpen ? (viewProjection * vec4(placed(x, y, z, vec4(position.xy, 0, 1)), 1)).xyww : vec4(0, 0, 2, 1);
}
#fragment
void main() { }
