// Blurs the room behind a character in a close-up, like the lens of a camera.
#use Effect
#pass soften
uniform vec4 _Reach; // radius of the blur, as fractions of the image size

vec4 paint()
{
    const float golden = 2.39996;
    vec3 sum = vec3(0);
    float weights = 0;
    for (int i = 0; i < 40; i++)
    {
        float distance = sqrt((float(i) + 0.5) / 40.0);
        vec3 c = texture(_MainTex, uv + _Reach.xy * distance * vec2(cos(golden * float(i)), sin(golden * float(i)))).rgb;
        float weight = 1 + 4 * pow(max(c.r, max(c.g, c.b)), 8); // bright points become discs
        sum += c * weight;
        weights += weight;
    }
    return vec4(sum / weights, 1);
}

#pass show
uniform sampler2D _Soft;
uniform float _Settled = 0;

vec4 paint() { return vec4(mix(texture(_MainTex, uv).rgb, texture(_Soft, uv).rgb, _Settled), 1); }
