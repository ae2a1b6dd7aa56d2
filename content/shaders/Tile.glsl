// Images on floors and walls. Objects in front hide them.
#use Flat
#depth read
vec4 paint() { return texture(_MainTex, uv, -0.5) * vec4(color.rgb * color.a, color.a); }
