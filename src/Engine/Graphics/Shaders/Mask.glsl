// How much of this pixel the masks over it let through.
#ifdef MASKED
uniform sampler2D mask;
uniform vec4 maskArea;  // offset and scale from the pixel to the mask; a negative w keeps what lies outside

float visible()
{
    vec2 place = (gl_FragCoord.xy - maskArea.xy) * abs(maskArea.zw);
    vec2 inner = step(vec2(0), place) * step(place, vec2(1));
    float covered = texture(mask, place).a * inner.x * inner.y;
    return maskArea.w < 0 ? 1 - covered : covered;
}
#else
float visible() { return 1; }
#endif
