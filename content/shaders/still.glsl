// A picture that is shown pixel by pixel, at its own size.
void main()
{
    colour = texelFetch(image, ivec2(uv * vec2(textureSize(image, 0))), 0);
}
