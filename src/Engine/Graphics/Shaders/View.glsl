layout(std140) uniform View
{
    mat4 viewProjection;
    mat4 view;
    vec4 eye; // position of the camera
    vec4 targetSize; // xy: size in pixels; zw: 1 / x and 1 / y
    vec4 time; // x: game time in seconds; y: real time in seconds
};
#line 1 0
