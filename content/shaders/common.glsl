// What every fragment stage finds. Colours are multiplied by their alpha, also the one written.
in vec3 place;   // in the units of the camera or canvas
in vec2 uv;
in vec4 tint;
flat in vec4 flash;   // the colour to flash in; alpha is how far
in vec4 effect;  // dissolve, grey, and two of the shader's own

uniform sampler2D image;

out vec4 colour;
