// Letters from distances to their edge: 0.5 on it, more inside.
void main()
{
    // Beside printed letters, 0.5 gives the same weight at every size.
    float distance = texture(image, uv).r;
    float edge = 0.5 - effect.z * 0.427;
    float soft = fwidth(distance) * 0.7 + 0.001 + effect.w * 0.25;
    colour = tint * smoothstep(edge - soft, edge + soft, distance);
}
