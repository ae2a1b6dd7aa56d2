// Fog and mist between the camera and an object. Fog depends on the distance, mist on the height.
#ifndef AIR
#define AIR 1.0 // factor for the strength of fog and mist, from 0 to 1
#endif
uniform vec4 _Fog = vec4(1000, 2000, -100, -200); // xy: distances at which the fog starts and is opaque; zw: heights at which the mist starts and is opaque
uniform vec4 _FogColor = vec4(0.49, 0.44, 0.63, 1);
uniform vec4 _HazeColor = vec4(0.78, 0.60, 0.68, 1); // color of the fog in the far distance
uniform vec4 _Mist = vec4(7.2, 0.16, 0, 0); // x: radius beyond which the mist rises; y: rise per unit
uniform float _Focus = 0; // distance at which objects start to blur; 0 for no blur
uniform float _Stage = 0; // radius of the ground whose middle is lit like a stage; 0 for none
uniform vec4 _Glow = vec4(0); // xyz: position around which the fog is lit; w: radius of the light
uniform vec4 _GlowColor = vec4(1);

vec3 airAt(float far) { return mix(_FogColor.rgb, _HazeColor.rgb, smoothstep(14, 48, far)); }

// Returns the color of the fog in front of a position, and its opacity.
vec4 airBefore(vec3 place)
{
    float far = distance(place, eye.xyz);
    float away = length(place.xz), height = place.y - _Mist.y * max(0, away - _Mist.x);
    float thick = max(smoothstep(_Fog.x, _Fog.y, far), smoothstep(_Fog.z, _Fog.w, height));
    if (_Stage <= 0 || away < _Stage) return vec4(airAt(far), AIR * thick);
    // Outside of the stage, the foot of each object is in mist. This separates the background from the characters on the stage.
    float round = smoothstep(_Stage, _Stage * 2.5, away), beyond = smoothstep(_Stage * 1.6, _Stage * 3.4, away);
    float low = beyond * smoothstep(1 + 0.18 * away, 0.1 * away, place.y), lit = _Glow.w > 0 ? beyond * smoothstep(_Glow.w, 0.0, distance(place, _Glow.xyz)) : 0.0;
    return vec4(mix(mix(airAt(far), _HazeColor.rgb, low), _GlowColor.rgb, lit), AIR * max(thick, max(0.25 * round + 0.5 * low, 0.8 * lit)));
}

vec3 throughAir(vec3 color, vec3 place)
{
    vec4 air = airBefore(place);
    return mix(color, air.rgb, air.a);
}

// Returns the light on a stage: warm in the middle, cool around it, and darkest at the edge near the camera.
vec3 onStage(vec3 place)
{
    if (_Stage <= 0) return vec3(1);
    float before = dot(place.xz, eye.xz) / max(length(eye.xz), _Stage * 0.5) / _Stage;
    return mix(vec3(0.72, 0.78, 0.94), vec3(1.28, 1.17, 1.03), smoothstep(1.3, 0.3, length(place.xz) / _Stage)) * mix(vec3(1), vec3(0.46, 0.50, 0.64), smoothstep(0.3, 0.95, before));
}

// Returns 1 for a sharp and 0 for a blurred position. It is stored as opacity, and the Grading shader blurs the image accordingly.
float sharpness(vec3 place) { return _Focus > 0 ? 1 - smoothstep(_Focus, _Focus * 1.5, distance(place, eye.xyz)) : 1.0; }

#ifdef BACKDROP
// Returns how transparent scenery is because it stands between the camera and the stage (x, from 0 to 1), and its height (y).
vec2 givingWay(vec3 place)
{
    float away = length(eye.xz);
    float near = dot(place.xz, eye.xz) / max(away, 0.01);
    // If the camera is on the stage, it sees the scenery behind all characters.
    return vec2(_Stage <= 0 || near > away ? 0.0 : smoothstep(_Stage - 2, _Stage - 1, near), place.y);
}
#endif

#fragment
#ifdef BACKDROP
in vec2 fading;
void giveWay()
{
    // The part below the chest of a character stays opaque. A wall has no vertices at this height, so calculate it per pixel.
    float transparency = fading.x * smoothstep(0.7, 1.1, fading.y);
    if (transparency > fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))))) discard;
}
#endif
