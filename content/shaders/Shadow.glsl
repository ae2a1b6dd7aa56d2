// The shadow that a picture throws on paper: its shape in the colour of the graphic. What only glows throws none.
#use Flat

vec4 paint()
{
    return vec4(color.rgb, 1) * color.a * smoothstep(0.45, 0.85, texture(_MainTex, uv).a);
}
