// Pictures that can turn grey, flash and be eaten away from the feet up.
uniform vec4 dissolveEdge;  // colour of the glowing rim; nothing set means gold

float chance(vec2 cell)
{
    vec3 p = fract(vec3(cell.xyx) * 0.1031);
    p += dot(p, p.yzx + 33.33);
    return fract((p.x + p.y) * p.z);
}

float noise(vec2 at)
{
    vec2 cell = floor(at), t = fract(at);
    t = t * t * (3.0 - 2.0 * t);
    return mix(mix(chance(cell), chance(cell + vec2(1, 0)), t.x), mix(chance(cell + vec2(0, 1)), chance(cell + vec2(1, 1)), t.x), t.y);
}

void main()
{
    colour = texture(image, uv) * tint;
    if (effect.y > 0.0) colour.rgb = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.299, 0.587, 0.114))), effect.y);
    if (flash.a > 0.0) colour.rgb = mix(colour.rgb, flash.rgb * colour.a, flash.a);
    if (effect.x > 0.0)
    {
        // The noise sticks to the picture; what lies lower goes first.
        float left = noise(uv * vec2(textureSize(image, 0)) / 7.0) * 0.5 + clamp(place.y / 3.0, 0.0, 1.0) * 0.5 - effect.x * 1.02;
        vec3 rim = dissolveEdge.a > 0.0 ? dissolveEdge.rgb : vec3(1.0, 0.77, 0.3);
        if (left < 0.0) colour = vec4(0.0);
        else colour.rgb = mix(rim * colour.a, colour.rgb, smoothstep(0.0, 0.05, left));
    }
}
