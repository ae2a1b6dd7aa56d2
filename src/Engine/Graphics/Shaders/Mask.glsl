// Returns how much of this pixel the mask shows, from 0 to 1.
#ifdef MASKED
uniform sampler2D mask;
uniform vec4 maskPlace; // xy: position of the mask in the render target, in pixels; z: 1 to show the area outside of the mask

float visible()
{
    ivec2 place = ivec2(gl_FragCoord.xy - maskPlace.xy);
    bool isCovered = all(greaterThanEqual(place, ivec2(0))) && all(lessThan(place, textureSize(mask, 0)));
    float share = isCovered ? texelFetch(mask, place, 0).a : 0.0;
    return maskPlace.z > 0.0 ? 1.0 - share : share;
}
#else
float visible() { return 1.0; }
#endif
