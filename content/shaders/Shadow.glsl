// The shadow of an image on paper, in the color of the UI element. Transparent, glowing parts have no shadow.
#use Flat

vec4 paint()
{
    return vec4(color.rgb, 1) * color.a * smoothstep(0.45, 0.85, texture(_MainTex, uv).a);
}
