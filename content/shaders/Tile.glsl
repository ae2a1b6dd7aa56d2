// Patterns on floors and walls, behind the furniture.
#use Flat
#depth read
vec4 paint() { return texture(_MainTex, uv, -0.5) * vec4(color.rgb * color.a, color.a); }
