// The vertex stage of every shader.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 corner;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 flashColor;
layout(location = 4) in vec4 effects;

uniform mat4 view;

out vec3 place;
out vec2 uv;
out vec4 tint;
flat out vec4 flash;
out vec4 effect;

void main()
{
    place = position;
    uv = corner;
    tint = vec4(color.rgb * color.a, color.a);
    flash = flashColor;
    effect = effects;
    gl_Position = view * vec4(position, 1.0);
}
