// Letters from distances to their edge: 0.5 on it, more inside.
void main()
{
    // Beside printed letters, 0.5 gives the same weight at every size.
    float distance = texture(image, uv).r;
    float edge = 0.5 - effect.z * 0.427;
    float blur = 0.001 + effect.w * 0.25;
    // The width of a pixel comes from the letter's scale. The distance's own slope is flat across a thin stroke, which
    // would vanish in a small window.
    const float perTexel = 0.5 / 7.0;
    vec2 texels = uv * vec2(textureSize(image, 0));
    float pixel = 0.5 * (length(dFdx(texels)) + length(dFdy(texels))) * perTexel;
    float soft = blur + clamp(edge - blur, 0.0, pixel * 0.6);
    colour = tint * smoothstep(edge - soft, edge + soft, distance);
}
