// A figure as a ghost of itself: where it may stand, or what it was.
#use Ghostly
uniform float _Opacity = 0.55;
float opacity() { return _Opacity; }
