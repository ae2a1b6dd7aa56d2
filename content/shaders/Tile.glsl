// Drawings that lie on floors and walls, behind what stands there.
#use Flat
#depth read
vec4 paint() { return texture(_MainTex, uv, -0.5) * vec4(color.rgb * color.a, color.a); }
