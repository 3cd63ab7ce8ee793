// Picks out what blooms: bright and golden, as lanterns, the moon and sparks are. White petals and pale skies stay as they are.
uniform vec4 _ValuesCombined;   // threshold, where it begins softly, how far, and by which factor
uniform float _Intensity;

void main()
{
    vec3 c = texture(image, uv).rgb;
    float bright = max(c.r, max(c.g, c.b));
    float soft = clamp(bright - _ValuesCombined.y, 0.0, _ValuesCombined.z);
    soft = soft * soft * _ValuesCombined.w;
    float share = max(soft, bright - _ValuesCombined.x) / max(bright, 1e-4);
    float golden = smoothstep(0.12, 0.4, min(c.r, c.g * 1.15) - c.b);
    colour = vec4(c * share * golden * _Intensity, 1.0);
}
