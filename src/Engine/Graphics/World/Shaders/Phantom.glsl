// A transparent copy of a character, for example at a possible landing position.
#use Ghostly
uniform float _Opacity = 0.55;
float opacity() { return _Opacity; }
