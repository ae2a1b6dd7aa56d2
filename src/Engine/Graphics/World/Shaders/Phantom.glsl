// A figure as a ghost of itself: where it may stand, or what it was.
#define PHANTOM
#queue 3000
#blend alpha
#tag RenderType Transparent
#use Model
#fragment
#use Air
uniform vec4 _GhostColor = vec4(0.55, 0.75, 1, 0.35);
uniform float _Opacity = 0.5;
#use Lit
