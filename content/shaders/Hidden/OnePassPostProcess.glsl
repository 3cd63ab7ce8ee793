// The last step over a finished picture. Each keyword adds one thing.
uniform float _Threshold;          // contrast from which edges are smoothed
uniform float _Sharpness;
uniform sampler2D _FilteredTex;    // the bloom
uniform vec4 _FilteredColor;
uniform sampler2D _Exposure;
uniform float _ExposureIntensity;
uniform sampler2D _LUT;            // 32 squares side by side: red to the right, green down, blue from square to square
uniform float _LUTIntensity;
uniform mat4 _coloradj;
uniform float _hue;
uniform vec4 _VignetteCenter;
uniform float _VignettePower;

const vec3 luminance = vec3(0.299, 0.587, 0.114);

float bright(vec2 at)
{
    return dot(texture(image, at).rgb, luminance);
}

// Blurs along an edge, the more so the less sharp it may stay.
vec3 smoothEdges(vec3 middle)
{
    vec2 pixel = 1.0 / vec2(textureSize(image, 0));
    float nw = bright(uv + pixel * vec2(-0.5, -0.5)), ne = bright(uv + pixel * vec2(0.5, -0.5));
    float sw = bright(uv + pixel * vec2(-0.5, 0.5)), se = bright(uv + pixel * vec2(0.5, 0.5));
    float m = dot(middle, luminance);
    float low = min(m, min(min(nw, ne), min(sw, se))), high = max(m, max(max(nw, ne), max(sw, se)));
    if (high - low < max(0.02, high * (1.0 - _Threshold) * 0.6)) return middle;
    vec2 way = vec2(nw + ne - sw - se, nw + sw - ne - se);
    way = vec2(-way.x, way.y);
    float longest = max(abs(way.x), abs(way.y));
    if (longest < 1e-4) return middle;
    way = way / longest * pixel * clamp(8.0 / max(_Sharpness, 1.0), 0.25, 2.0);
    vec3 near = (texture(image, uv - way * 0.5).rgb + texture(image, uv + way * 0.5).rgb) * 0.5;
    vec3 far = near * 0.5 + (texture(image, uv - way).rgb + texture(image, uv + way).rgb) * 0.25;
    float reached = dot(far, luminance);
    return reached < low || reached > high ? near : far;
}

// Both curves take amounts of light. White stays white: pictures have nothing brighter to make room for.
vec3 aces(vec3 c)
{
    c = pow(c, vec3(2.2));
    return pow(c * (2.51 * c + 0.03) / (c * (2.43 * c + 0.59) + 0.14) * 1.244, vec3(1.0 / 2.2));
}

vec3 filmic(vec3 c)
{
    c = max(vec3(0.0), pow(c, vec3(2.2)) - 0.004);
    return c * (6.2 * c + 0.5) / (c * (6.2 * c + 1.7) + 0.06) * 1.188;
}

// Soft steps: shadows stay open, lights stay coloured.
vec3 stylized(vec3 c)
{
    return mix(c, smoothstep(0.0, 1.0, c), 0.6) * 0.96 + 0.02;
}

vec3 lookUp(vec3 c)
{
    const float shades = 32.0;
    vec3 at = clamp(c, 0.0, 1.0) * (shades - 1.0);
    float square = floor(at.b);
    vec2 inside = vec2((at.r + 0.5) / (shades * shades), (at.g + 0.5) / shades);
    vec3 a = texture(_LUT, inside + vec2(square / shades, 0.0)).rgb;
    vec3 b = texture(_LUT, inside + vec2(min(square + 1.0, shades - 1.0) / shades, 0.0)).rgb;
    return mix(a, b, at.b - square);
}

vec3 turnHue(vec3 c)
{
    const vec3 grey = vec3(0.57735);
    float cosine = cos(_hue);
    return c * cosine + cross(grey, c) * sin(_hue) + grey * dot(grey, c) * (1.0 - cosine);
}

void main()
{
    vec4 picture = texture(image, uv);
    vec3 c = picture.rgb;
#ifdef _FXAA
    c = smoothEdges(c);
#endif
#ifdef _BLOOM_ON
    vec3 light = texture(_FilteredTex, uv).rgb * _FilteredColor.rgb;
    c = c + light * (1.0 - c * 0.6);
#endif
#ifdef _EXPOSURE_ON
    c *= 1.0 + _ExposureIntensity * texture(_Exposure, uv).r;
#endif
#ifdef _MINI_ACES_QUALTY
    c = aces(c);
#endif
#ifdef _MINI_FILMIC_QUALTY
    c = filmic(c);
#endif
#ifdef _MINI_STYLIZED_QUALTY
    c = stylized(c);
#endif
#ifdef _LUT_ON
    c = mix(c, lookUp(c), _LUTIntensity);
#endif
#ifdef _HUE_ON
    c = turnHue(c);
#endif
#ifdef _MINI_COLOR_ADJUST
    c = (vec4(c, 1.0) * _coloradj).rgb;
#endif
#ifdef _VIGETTE_ON
    vec2 away = vec2(uv.x, 1.0 - uv.y) - 0.5 - _VignetteCenter.xy;
    c *= 1.0 - _VignettePower * smoothstep(0.35, 0.85, length(away));
#endif
    colour = vec4(clamp(c, 0.0, 1.0), picture.a);
}
