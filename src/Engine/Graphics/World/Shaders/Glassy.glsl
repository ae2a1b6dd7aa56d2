// Painted models that become transparent like glass, with visible edges, while they hide a character.
// The queue 2500 counts as opaque, so that the model keeps its shadow. The material must set a higher queue to be rendered after the characters.
#define OPEN
#define PAINTED
#define OPACITY opacity()
#queue 2500
#blend alpha
#depth read write
#use Air
#use Model
#fragment
float opacity();

#use Outermost
#use Plain
uniform float _Presence = 1; // opacity of the model, from 0 to 1
float opacity()
{
    float edge = 1 - abs(dot(normalize(normal), normalize(toEye)));
    return min(1, _Presence * mix(1.0, 2.4 - 1.4 * _Presence, smoothstep(0.55, 0.95, edge)));
}
