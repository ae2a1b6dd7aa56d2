// Behind a hole everything is far away again, once the wall is drawn: mist and snow out there can be seen.
#queue 1700
#depth write
#color none
#use Model
#vertex
void main()
{
    gl_Position = (viewProjection * vec4(placed(), 1)).xyww;
}
#fragment
void main() { }
