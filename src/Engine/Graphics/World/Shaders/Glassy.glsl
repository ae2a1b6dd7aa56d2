// Painted things that give way to whoever is behind them: like glass, of which one sees the edges.
// By its queue it counts as solid, so that its shadow stays; whoever uses it lets the material be drawn later.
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
uniform float _Presence = 1; // how much is left of it
float opacity()
{
    float edge = 1 - abs(dot(normalize(normal), normalize(toEye)));
    return min(1, _Presence * mix(1.0, 2.4 - 1.4 * _Presence, smoothstep(0.55, 0.95, edge)));
}
