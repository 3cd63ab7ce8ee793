/*
 * Builds, keeps and feeds the shader programs that Draw uses. Find looks a program up by shader
 * and variant; on a miss ShaderText assembles the source, Compile builds it and Describe lists its
 * uniforms. SetValues then runs for each batch drawn and fills those uniforms from the material or
 * else from the globals. Texture units are assigned once in Describe, with unit 0 kept for the
 * batch's own picture.
 */
using Silk.NET.OpenGL;

namespace Engine.Backend;

public sealed unsafe partial class OpenGl
{
    /// <summary>Used for shaders that don't compile: what they should draw is seen, and seen to be wrong.</summary>
    private const string StandInVertex = """
        #version 330 core
        layout(location = 0) in vec3 position; layout(location = 1) in vec2 corner;
        uniform mat4 view; out vec2 uv;
        void main() { uv = corner; gl_Position = view * vec4(position, 1.0); }
        """;
    /// <summary>
    /// Multiplying by the picture's alpha keeps its outline and gives the premultiplied colour that
    /// blending expects. The uniforms are called view and image because Describe looks for just
    /// these names.
    /// </summary>
    private const string StandInFragment = """
        #version 330 core
        in vec2 uv; uniform sampler2D image; out vec4 colour;
        void main() { colour = vec4(1.0, 0.0, 1.0, 1.0) * texture(image, uv).a; }
        """;

    /// <summary>
    /// Value is the id under which materials and globals are asked for the value. Unit matters for
    /// samplers only and is 0 for other types.
    /// </summary>
    private readonly record struct Uniform(int Location, int Value, UniformType Type, int Unit);

    /// <summary>
    /// View stays -1 when the shader has no active uniform of that name; OpenGL ignores values set
    /// at that location.
    /// </summary>
    private sealed record Program(uint Name, int View, Uniform[] Uniforms);

    private readonly Dictionary<(Shader, string), Program> programs = [];

    private Program Find(Material material)
    {
        if (programs.TryGetValue((material.Shader, material.Variant), out Program? known)) return known;
        uint name;
        try
        {
            var text = new ShaderText(material.Shader.Name, material.Variant);
            name = Compile(text.Vertex, text.Fragment, text.Explain);
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException)
        {
            Log.Error($"Shader \"{material.Shader.Name}\" is replaced by a stand-in: {fault.Message}");
            name = Compile(StandInVertex, StandInFragment, log => log);
        }
        return programs[(material.Shader, material.Variant)] = Describe(name);
    }

    private uint Compile(string vertex, string fragment, Func<string, string> explain)
    {
        uint program = gl.CreateProgram();
        foreach (var (stage, text) in new[]
        {
            (ShaderType.VertexShader, vertex), (ShaderType.FragmentShader, fragment),
        })
        {
            uint shader = gl.CreateShader(stage);
            gl.ShaderSource(shader, text);
            gl.CompileShader(shader);
            if (gl.GetShader(shader, ShaderParameterName.CompileStatus) == 0)
                throw new InvalidDataException(explain(gl.GetShaderInfoLog(shader)));
            gl.AttachShader(program, shader);
            // This only marks the shader: being attached, it lives until its program is deleted.
            gl.DeleteShader(shader);
        }
        gl.LinkProgram(program);
        if (gl.GetProgram(program, ProgramPropertyARB.LinkStatus) == 0)
            throw new InvalidDataException(explain(gl.GetProgramInfoLog(program)));
        return program;
    }

    /// <summary>Lists the values the program asks for, so that drawing needs neither names nor searches.</summary>
    private Program Describe(uint name)
    {
        // Uniform1 writes to the program in use, so the sampler units below would otherwise end up
        // in another one.
        gl.UseProgram(name);
        int view = -1, units = 1, count = gl.GetProgram(name, ProgramPropertyARB.ActiveUniforms);
        List<Uniform> uniforms = [];
        for (uint i = 0; i < count; i++)
        {
            string uniform = gl.GetActiveUniform(name, i, out _, out UniformType type);
            int location = gl.GetUniformLocation(name, uniform);
            // Neither view nor image enters the list, because Draw sets the matrix and binds the
            // picture itself.
            if (uniform == "view") view = location;
            else if (uniform == "image") gl.Uniform1(location, 0);
            else
            {
                // Samplers get units from 1 upwards: a shader with image and two more samplers
                // uses 0, 1 and 2.
                int unit = type == UniformType.Sampler2D ? units++ : 0;
                if (unit > 0) gl.Uniform1(location, unit);
                uniforms.Add(new(location, ShaderValues.Id(uniform), type, unit));
            }
        }
        return new(name, view, [.. uniforms]);
    }

    private void SetValues(Program program, Material material)
    {
        foreach (Uniform u in program.Uniforms)
        {
            if (u.Type == UniformType.Sampler2D)
            {
                // The material's own texture wins over the global one, and white fills in when
                // neither is set.
                if (!material.TryGet(u.Value, out Texture? texture) && !Graphics.Globals.TryGet(u.Value, out texture))
                    texture = Graphics.White;
                gl.ActiveTexture(TextureUnit.Texture0 + u.Unit);
                Bind(texture!);
                // Back to unit 0, since Bind in Draw and the texture methods act on the active
                // unit and would otherwise replace this sampler's texture.
                gl.ActiveTexture(TextureUnit.Texture0);
            }
            else if (u.Type == UniformType.FloatMat4)
            {
                if (!material.TryGet(u.Value, out System.Numerics.Matrix4x4 matrix))
                    Graphics.Globals.TryGet(u.Value, out matrix);
                gl.UniformMatrix4(u.Location, 1, false, (float*)&matrix);
            }
            else
            {
                // Scalars and vectors are all kept as Vector4, and each type takes its first
                // components. Whole numbers and flags come from X with the fraction cut off, so
                // 2.9 becomes 2.
                if (!material.TryGet(u.Value, out System.Numerics.Vector4 v)) Graphics.Globals.TryGet(u.Value, out v);
                switch (u.Type)
                {
                    case UniformType.Float: gl.Uniform1(u.Location, v.X); break;
                    case UniformType.FloatVec2: gl.Uniform2(u.Location, v.X, v.Y); break;
                    case UniformType.FloatVec3: gl.Uniform3(u.Location, v.X, v.Y, v.Z); break;
                    case UniformType.FloatVec4: gl.Uniform4(u.Location, v.X, v.Y, v.Z, v.W); break;
                    case UniformType.Int or UniformType.Bool: gl.Uniform1(u.Location, (int)v.X); break;
                }
            }
        }
    }
}
