// A picture as it is: the cheapest way to cover much of the screen.
void main()
{
    colour = texture(image, uv) * tint;
}
