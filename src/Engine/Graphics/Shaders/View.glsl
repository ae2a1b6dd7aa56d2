layout(std140) uniform View
{
    mat4 viewProjection;
    mat4 view;
    vec4 eye;         // where the camera is
    vec4 targetSize;  // in pixels; z and w are 1 / x and 1 / y
    vec4 time;        // seconds of game time, unscaled seconds
};
#line 1 0
