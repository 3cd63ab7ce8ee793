// The same things over black and over white: where the two differ, one can see through.
uniform sampler2D _WhiteTex;

void main()
{
    vec3 black = texture(image, uv).rgb, white = texture(_WhiteTex, uv).rgb;
    vec3 through = white - black;
    float alpha = clamp(1.0 - (through.r + through.g + through.b) / 3.0, 0.0, 1.0);
    colour = vec4(min(black, vec3(alpha)), alpha);   // over black, colours are multiplied by their alpha already
}
