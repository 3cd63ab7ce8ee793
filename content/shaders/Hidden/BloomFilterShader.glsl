// Picks out what shines golden: lanterns, the moon, sparks. White and cream things, and painted gold, stay as they are.
uniform vec4 _ValuesCombined;   // threshold, where it begins softly, how far, and by which factor
uniform float _Intensity;

void main()
{
    vec3 c = texture(image, uv).rgb;
    float bright = min(c.r, c.g);
    float soft = clamp(bright - _ValuesCombined.y, 0.0, _ValuesCombined.z);
    soft = soft * soft * _ValuesCombined.w;
    float share = max(soft, bright - _ValuesCombined.x) / max(1.0 - _ValuesCombined.x, 1e-4);
    float golden = smoothstep(0.05, 0.25, bright - c.b);
    colour = vec4(c * share * golden * _Intensity, 1.0);
}
