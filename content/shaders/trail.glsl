// A ribbon that thins out towards its end and its edges.
void main()
{
    float side = 1.0 - abs(uv.x * 2.0 - 1.0);
    float left = (1.0 - uv.y) * (1.0 - uv.y) * smoothstep(0.0, 0.5, side);
    colour = texture(image, uv) * tint * left;
}
