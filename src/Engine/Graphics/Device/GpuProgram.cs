/*
 * Compiles a shader pass into an OpenGL program and fills its uniforms from materials. Get chooses
 * a variant and stores it in the pass; the constructor links it and lists the uniforms that are
 * material properties. Before a draw call, SetValues sends numbers and binds textures, and SetMask
 * does the same for a mask. Both write to the program that OpenGL currently uses, so
 * Device.UseProgram must have selected this one first.
 */
using System.Text;

namespace Engine;

/// <summary>A compiled shader pass. It remembers its last values, so that only changes are sent to the GPU.</summary>
sealed unsafe class GpuProgram
{
    /// <summary>
    /// The type codes that glGetActiveUniform reports. FindInputs takes any other type for a
    /// texture, so a new numeric type must be added here, in FindInputs and in Send.
    /// </summary>
    const uint BoolType = 0x8B56, IntType = 0x1404, FloatType = 0x1406, Float2 = 0x8B50, Float3 = 0x8B51, Float4 = 0x8B52, Matrix4 = 0x8B5C;

    /// <summary>
    /// The last of the 16 units that Device tracks. Textures of materials count up from 0 and
    /// GpuTexture uploads on unit 14, so a shader can use 14 textures, 0 to 13, without a
    /// collision.
    /// </summary>
    const int MaskUnit = 15;

    readonly GpuObject program = new(GpuObjectKind.Program);
    readonly List<Input> inputs = [];
    readonly Shader shader;
    readonly int maskLocation;

    (Material? Material, int Version, Material? Overrides, int OverridesVersion, Material? CameraOverrides, int GlobalsVersion) lastValues;

    /// <summary>
    /// If linking fails, the constructor logs the error and returns early. The object then exists
    /// with IsValid false and no inputs, so SetValues sends nothing for it.
    /// </summary>
    GpuProgram(Shader shader, ShaderPass pass, string defines)
    {
        this.shader = shader;
        Attach(Gl.VertexShader, pass.VertexText);
        Attach(Gl.FragmentShader, pass.FragmentText);
        // Linking also fails if one of the attached parts did not compile, so this one result
        // covers both.
        Gl.glLinkProgram(program.Id);
        int linked;
        Gl.glGetProgramiv(program.Id, Gl.LinkStatus, &linked);
        IsValid = linked != 0;
        if (!IsValid)
        {
            Log.Error($"The shader {shader.Name} {pass.Name} does not compile:\n{GetInfoLog(Gl.glGetProgramInfoLog, program.Id)}");
            return;
        }
        // glUniform1i changes the program in use, so select this one first. Going through Device
        // keeps its record of the current program correct.
        Device.UseProgram(Id);
        // Device.Open attaches the buffer with the view data to binding point 0, so one upload
        // reaches all programs.
        Gl.glUniformBlockBinding(Id, GetBlockIndex("View"), 0);
        maskLocation = GetLocation("maskPlace");
        Gl.glUniform1i(GetLocation("mask"), MaskUnit);
        FindInputs();

        void Attach(uint kind, string text)
        {
            var part = Gl.glCreateShader(kind);
            // The version must come first in GLSL. The defines follow, so that both the built-in
            // text and the pass can test them. The bytes have no zero at the end, so the length is
            // passed, too.
            var bytes = Encoding.UTF8.GetBytes("#version 330 core\n" + defines + ShaderReader.ReadBuiltIn("View") + text);
            var length = bytes.Length;
            fixed (byte* data = bytes) Gl.glShaderSource(part, 1, &data, &length);
            Gl.glCompileShader(part);
            int compiled;
            Gl.glGetShaderiv(part, Gl.CompileStatus, &compiled);
            if (compiled == 0) Log.Error($"The shader {shader.Name} {pass.Name} does not compile:\n{GetInfoLog(Gl.glGetShaderInfoLog, part)}");
            Gl.glAttachShader(program.Id, part);
            // OpenGL keeps an attached shader until its program is deleted, so it can be released
            // here before linking.
            Gl.glDeleteShader(part);
        }
    }

    public uint Id => program.Id;

    /// <summary>False if the shader does not compile. Objects with such a shader are not rendered.</summary>
    public bool IsValid { get; }

    /// <summary>Returns the variant of a shader pass for the current quality, and compiles it at the first call.</summary>
    /// <param name="masked">True if a mask hides parts of the object.</param>
    public static GpuProgram Get(Shader shader, ShaderPass pass, bool masked)
    {
        // The mask is tested first, so a masked object uses the same variant at every shadow
        // quality. A program that failed to compile is stored as well, which avoids compiling it
        // again at each call.
        if (masked) return pass.MaskedProgram ??= new GpuProgram(shader, pass, "#define MASKED\n");
        // On a computer without a GPU, the code for shadows is slow even if there are no shadows. So without shadows, use a variant that does not contain this
        // code.
        return Quality.Shadows == ShadowQuality.None
            ? pass.ShadowlessProgram ??= new GpuProgram(shader, pass, "#define SHADOWLESS\n")
            : pass.Program ??= new GpuProgram(shader, pass, "");
    }

    /// <summary>
    /// Sends the place of the mask as x and y, and as z whether the outside is shown. The viewport
    /// position is added to get pixels of the whole target: a viewport at (100, 50) and a mask at
    /// (20, 10) give (120, 60).
    /// </summary>
    public void SetMask(MaskTexture mask, bool showsOutside)
    {
        var area = new Vector4(Device.ViewportPosition + mask.Position, showsOutside ? 1 : 0, 0);
        Gl.glUniform4fv(maskLocation, 1, (float*)&area);
        Device.BindTexture(MaskUnit, GpuTexture.Get(mask.Texture).Id);
    }

    /// <summary>Sends the values of a material to the GPU.</summary>
    /// <param name="overrides">Values that override those of the material; null for none.</param>
    /// <param name="mainTexture">Overrides "_MainTex"; null to use the texture of the material.</param>
    public void SetValues(Material material, Material? overrides, Texture? mainTexture)
    {
        // Missing overrides count as version 0. If nothing differs from the last call, the numbers
        // need not be sent, because a program keeps its uniforms while others are in use.
        var now = (material, material.Version, overrides, overrides?.Version ?? 0, Material.CameraOverrides, Material.Globals.Version);
        var isSame = now == lastValues;
        lastValues = now;
        foreach (var input in inputs)
        {
            if (input.Unit < 0)
            {
                if (!isSame) Send(input, Find(input, material, overrides));
                continue;
            }
            // Textures are handled even if the values are the same, because all programs share the
            // texture units and another one may have bound something else. Device.BindTexture
            // skips those already in place. A missing texture becomes white.
            var texture = input.IsMain && mainTexture is not null ? mainTexture : Find(input, material, overrides).Object as Texture;
            Device.BindTexture(input.Unit, GpuTexture.Get(texture.OrNull() ?? Texture.White).Id);
        }
    }

    /// <summary>
    /// The overrides win; the material is asked only if they lack the name.
    /// </summary>
    ShaderValue Find(Input input, Material material, Material? overrides)
        => overrides is not null && overrides.TryGet(input.Name, out var value) ? value : material.Find(input.Name, shader);

    static void Send(Input input, ShaderValue value)
    {
        if (value.Object is float[] list)
        {
            // Ten floats for a Float4 array give 10 / 4 = 2 vectors; the remaining two floats are
            // not sent.
            fixed (float* data = list) Send(input, data, list.Length / FloatsIn(input.Type));
        }
        else if (value.Object is Matrix4x4 matrix) Send(input, (float*)&matrix, 1);
        else if (input.Type == Matrix4)
        {
            // A matrix needs 16 floats, more than the single value below provides, so an input
            // without a matrix gets the identity.
            var identity = Matrix4x4.Identity;
            Send(input, (float*)&identity, 1);
        }
        else
        {
            // The input type decides how many of the numbers are read: Float2 takes the first two.
            var numbers = value.Numbers;
            Send(input, (float*)&numbers, 1);
        }
    }

    static void Send(Input input, float* data, int count)
    {
        // Limits the count to the declared array length: five vectors for an array of three send
        // three.
        count = Math.Min(count, input.Count);
        switch (input.Type)
        {
            case FloatType: Gl.glUniform1fv(input.Location, count, data); break;
            case Float2: Gl.glUniform2fv(input.Location, count, data); break;
            case Float3: Gl.glUniform3fv(input.Location, count, data); break;
            case Float4: Gl.glUniform4fv(input.Location, count, data); break;
            // The 0 turns off transposing, so OpenGL reads the floats in memory order, column by
            // column.
            case Matrix4: Gl.glUniformMatrix4fv(input.Location, count, 0, data); break;
            // Takes only the first number and cuts off its fraction: 2.7 becomes 2.
            case IntType or BoolType: Gl.glUniform1i(input.Location, (int)data[0]); break;
        }
    }

    static int FloatsIn(uint type) => type switch { Float2 => 2, Float3 => 3, Float4 => 4, Matrix4 => 16, _ => 1 };

    /// <summary>
    /// Needs a linked program that is in use. OpenGL lists only active uniforms, so properties that
    /// the compiler removed cost nothing later.
    /// </summary>
    void FindInputs()
    {
        int count;
        Gl.glGetProgramiv(Id, Gl.ActiveUniforms, &count);
        var text = stackalloc byte[256];
        var unit = 0;
        for (var i = 0u; i < count; i++)
        {
            int length, size;
            uint type;
            Gl.glGetActiveUniform(Id, i, 256, &length, &size, &type, text);
            // Arrays are reported with an index, so "_List[0]" becomes "_List", the name to look
            // up in materials.
            var name = Encoding.ASCII.GetString(text, length).Split('[')[0];
            if (!ShaderReader.IsProperty(name)) continue;
            var isTexture = type is not (BoolType or IntType or FloatType or Float2 or Float3 or Float4 or Matrix4);
            inputs.Add(new Input(name, GetLocation(name), type, size, isTexture ? unit : -1));
            // The sampler keeps its unit for good, so later only the texture bound to that unit
            // changes. Two textures get the units 0 and 1.
            if (isTexture) Gl.glUniform1i(GetLocation(name), unit++);
        }
    }

    /// <summary>
    /// The added zero ends the C string. An unknown name gives -1, which the glUniform functions
    /// ignore.
    /// </summary>
    int GetLocation(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) return Gl.glGetUniformLocation(Id, text);
    }

    uint GetBlockIndex(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) return Gl.glGetUniformBlockIndex(Id, text);
    }

    /// <summary>
    /// Receives the OpenGL function as a pointer, so that it serves both shaders and programs. Logs
    /// are cut off at the size of the buffer.
    /// </summary>
    static string GetInfoLog(delegate* unmanaged<uint, int, int*, byte*, void> read, uint id)
    {
        var text = stackalloc byte[4096];
        int length;
        read(id, 4096, &length, text);
        return Encoding.UTF8.GetString(text, length);
    }

    /// <summary>A variable of the shader.</summary>
    /// <param name="Unit">Texture unit of a texture; -1 for other types.</param>
    sealed record Input(string Name, int Location, uint Type, int Count, int Unit)
    {
        /// <summary>
        /// Compared once at creation, so that SetValues does not compare strings at each draw call.
        /// </summary>
        public bool IsMain { get; } = Name == "_MainTex";
    }
}
