// Spreads a picture along one direction.
uniform vec4 _BlurDir;   // one step, in parts of the picture's width

void main()
{
    const float weights[5] = float[](0.227, 0.1946, 0.1216, 0.054, 0.0162);
    vec2 size = vec2(textureSize(image, 0)), reach = _BlurDir.xy * vec2(1.0, size.x / size.y);
    vec4 sum = texture(image, uv) * weights[0];
    for (int i = 1; i < 5; i++)
    {
        vec2 away = reach * float(i);
        sum += (texture(image, uv + away) + texture(image, uv - away)) * weights[i];
    }
    colour = sum;
}
