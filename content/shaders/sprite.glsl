// Pictures that can turn grey, flash, add their light to what lies below and be eaten away from the feet up.
// Parts of figures (effect.z > 0) carry their place in the whole in effect.zw, so that noise covers the figure as one;
// upwards it reaches from a quarter of the height below the ground to a quarter above the top.
// For all others effect.w is how far their colours are added.
// WHOLE leaves out all but flashing and adding.
uniform sampler2D noise;    // repeats after 64 px
uniform vec4 dissolveEdge;  // colour of the glowing rim; nothing set means gold

float grain(vec2 at)
{
    return texelFetch(noise, ivec2(floor(at)) & 63, 0).r;
}

void main()
{
    bool part = effect.z > 0.0;
    colour = texture(image, uv);
#ifdef WHOLE
    colour *= tint;
#else
    vec2 at = part ? effect.zw * vec2(320.0, 325.0) : uv * vec2(textureSize(image, 0));
    // A figure fades grain by grain: its parts would show through each other.
    if (part && tint.a < 1.0) colour *= grain(at) < tint.a ? vec4(tint.rgb / tint.a, 1.0) : vec4(0.0);
    else colour *= tint;
    if (effect.y > 0.0) colour.rgb = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.299, 0.587, 0.114))), effect.y);
#endif
    if (flash.a > 0.0) colour.rgb = mix(colour.rgb, flash.rgb * colour.a, flash.a);
#ifndef WHOLE
    if (effect.x > 0.0)
    {
        float height = clamp(part ? effect.w * 1.5 - 0.25 : place.y / 3.0, 0.0, 1.0);
        float left = grain(at) * 0.55 + height * 0.45 - effect.x * 1.06;
        vec3 rim = dissolveEdge.a > 0.0 ? dissolveEdge.rgb : vec3(1.0, 0.77, 0.3);
        if (left < 0.0) colour = vec4(0.0);
        else if (left < 0.05) colour.rgb = rim * colour.a;
    }
#endif
    if (!part) colour.a *= 1.0 - effect.w;
}
