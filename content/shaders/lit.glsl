// Pictures lit from one side, as if they were round. The light's strength is looked up in a ramp, dark on the left.
uniform vec4 _RampLightDirection;   // towards the light
uniform vec4 _RampLightColor;
uniform sampler2D _Ramp;

void main()
{
    vec4 picture = texture(image, uv) * tint;
    // Parts of figures know their place in the whole, which fills the middle half; others are round by themselves.
    vec2 at = effect.z > 0.0 ? (effect.zw - 0.5) * vec2(4.0, 3.0) : vec2(uv.x, 1.0 - uv.y) * 2.0 - 1.0;
    vec3 normal = normalize(vec3(at, -1.0));
    float light = dot(normal, normalize(_RampLightDirection.xyz + vec3(0.0, 0.0, -1e-4))) * 0.5 + 0.5;
    colour = vec4(picture.rgb * texture(_Ramp, vec2(light, 0.5)).rgb * _RampLightColor.rgb, picture.a);
    if (flash.a > 0.0) colour.rgb = mix(colour.rgb, flash.rgb * colour.a, flash.a);
}
