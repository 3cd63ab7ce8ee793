// Spreads a picture along one direction.
uniform vec4 _BlurDir;   // one step, in parts of the picture

void main()
{
    const float weights[5] = float[](0.227, 0.1946, 0.1216, 0.054, 0.0162);
    vec4 sum = texture(image, uv) * weights[0];
    for (int i = 1; i < 5; i++)
    {
        vec2 away = _BlurDir.xy * float(i);
        sum += (texture(image, uv + away) + texture(image, uv - away)) * weights[i];
    }
    colour = sum;
}
