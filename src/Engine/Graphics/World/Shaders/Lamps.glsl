// The light of all lamps on a surface.
uniform vec4 _Lamps[6]; // xyz: position; w: range
uniform vec4 _LampColors[6];

vec3 lampsAt(vec3 place, vec3 N)
{
    vec3 sum = vec3(0);
    for (int i = 0; i < 6 && _Lamps[i].w > 0; i++)
    {
        vec3 way = _Lamps[i].xyz - place;
        float far = length(way), near = max(0, 1 - far / _Lamps[i].w);
        sum += _LampColors[i].rgb * (near * near * smoothstep(-0.3, 0.7, dot(N, way / far)));
    }
    return sum;
}
