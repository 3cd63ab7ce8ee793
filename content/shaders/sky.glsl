// Fills a camera's picture behind everything.
uniform mat4 _coloradj;

void main()
{
    vec4 c = texture(image, uv);
#ifdef _MINI_COLOR_ADJUST
    c.rgb = clamp((vec4(c.rgb, 1.0) * _coloradj).rgb, 0.0, 1.0);
#endif
    colour = vec4(c.rgb, 1.0);
}
