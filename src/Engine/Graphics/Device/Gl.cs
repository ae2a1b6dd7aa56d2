/*
 * Gives the engine direct access to OpenGL through static function pointers, which stay null until
 * Load fills them. Load walks the fields of this class by reflection and asks SDL for the address
 * that belongs to each field's name, so a declaration is all that a new function needs. The
 * constants are passed to these functions as plain numbers. Neither the argument types nor the
 * results are checked here, so each signature must match the C function exactly.
 */
using SDL;

namespace Engine;

/// <summary>The used functions and constants of OpenGL 3.3. The functions have their original names.</summary>
static unsafe class Gl
{
    /// <summary>
    /// These must stay const. Load takes every public field that is not a literal for a function
    /// and would try to store an address in it.
    /// </summary>
    public const uint
        Triangles = 4, UnsignedInt = 0x1405, UnsignedByte = 0x1401, Float = 0x1406, ColorBit = 0x4000, DepthBit = 0x100,
        BlendSwitch = 0xBE2, DepthSwitch = 0xB71, CullSwitch = 0xB44, ScissorSwitch = 0xC11,
        One = 1, OneMinusSourceAlpha = 0x303, DestinationColor = 0x306, Add = 0x8006, Max = 0x8008,
        LessOrEqual = 0x203, Greater = 0x204, Always = 0x207, Front = 0x404, Back = 0x405, CounterClockwise = 0x901,
        Texture2D = 0xDE1, Texture0 = 0x84C0, Rgba8 = 0x8058, Rgba16F = 0x881A, Rgba = 0x1908, R8 = 0x8229, Red = 0x1903, Depth24 = 0x81A6, DepthComponent = 0x1902,
        MinLod = 0x813A, MinFilter = 0x2801, MagFilter = 0x2800, WrapS = 0x2802, WrapT = 0x2803, Nearest = 0x2600, Linear = 0x2601,
        NearestMipmapNearest = 0x2700, LinearMipmapLinear = 0x2703, Repeat = 0x2901, ClampToEdge = 0x812F, SwizzleAll = 0x8E46,
        CompareMode = 0x884C, CompareFunction = 0x884D, CompareToTexture = 0x884E, UnpackAlignment = 0xCF5, PackAlignment = 0xD05,
        Framebuffer = 0x8D40, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Renderbuffer = 0x8D41,
        ColorAttachment = 0x8CE0, DepthAttachment = 0x8D00,
        ArrayBuffer = 0x8892, ElementBuffer = 0x8893, UniformBuffer = 0x8A11, DynamicDraw = 0x88E8, StreamDraw = 0x88E0,
        VertexShader = 0x8B31, FragmentShader = 0x8B30, CompileStatus = 0x8B81, LinkStatus = 0x8B82, ActiveUniforms = 0x8B86, MaxSamples = 0x8D57;

    /// <summary>
    /// The field name is the search key in Load, so it must be spelled exactly like the OpenGL
    /// function. Load also uses glViewport as the sign that the addresses are already there.
    /// </summary>
    public static delegate* unmanaged<int, int, int, int, void> glViewport, glScissor;
    public static delegate* unmanaged<uint, void> glEnable, glDisable, glClear, glDepthFunc, glCullFace, glFrontFace, glActiveTexture;
    public static delegate* unmanaged<float, float, float, float, void> glClearColor;
    /// <summary>
    /// A byte stands for an OpenGL boolean: 1 is true, 0 is false.
    /// </summary>
    public static delegate* unmanaged<byte, byte, byte, byte, void> glColorMask;
    public static delegate* unmanaged<byte, void> glDepthMask;
    public static delegate* unmanaged<uint, uint, void> glBlendFunc, glPixelStorei;
    public static delegate* unmanaged<uint, void> glBlendEquation;
    public static delegate* unmanaged<void> glFinish;
    /// <summary>
    /// Writes its result through the pointer, so the caller must provide room for as many numbers
    /// as the setting has; MaxSamples needs one.
    /// </summary>
    public static delegate* unmanaged<uint, int*, void> glGetIntegerv;

    /// <summary>
    /// The first argument is the number of IDs, the second points to them. The functions that
    /// generate IDs share this signature, so that Make can call them.
    /// </summary>
    public static delegate* unmanaged<int, uint*, void>
        glGenTextures, glDeleteTextures, glGenFramebuffers, glDeleteFramebuffers, glGenRenderbuffers, glDeleteRenderbuffers,
        glGenVertexArrays, glDeleteVertexArrays, glGenBuffers, glDeleteBuffers;
    public static delegate* unmanaged<uint, uint, void> glBindTexture, glBindFramebuffer, glBindRenderbuffer, glBindBuffer, glAttachShader;
    /// <summary>
    /// The third argument, the format in GPU memory, is signed in OpenGL, unlike the format and
    /// type of the pixels. This is why callers cast the sized format to int.
    /// </summary>
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> glTexImage2D;
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> glTexSubImage2D;
    public static delegate* unmanaged<uint, uint, int, void> glTexParameteri;
    public static delegate* unmanaged<uint, uint, int*, void> glTexParameteriv;
    public static delegate* unmanaged<uint, void> glGenerateMipmap;
    public static delegate* unmanaged<uint, uint, uint, uint, int, void> glFramebufferTexture2D;
    public static delegate* unmanaged<uint, uint, uint, uint, void> glFramebufferRenderbuffer;
    public static delegate* unmanaged<uint, int, uint, int, int, void> glRenderbufferStorageMultisample;
    /// <summary>
    /// Takes two corners of the source, then two of the target. Swapped target rows flip the image:
    /// Device.CopyToWindow passes the height first and 0 second.
    /// </summary>
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> glBlitFramebuffer;
    public static delegate* unmanaged<int, int, int, int, uint, uint, void*, void> glReadPixels;
    /// <summary>
    /// 0 selects no color buffer, as a framebuffer with only depth needs.
    /// </summary>
    public static delegate* unmanaged<uint, void> glDrawBuffer, glReadBuffer;

    public static delegate* unmanaged<uint, void> glBindVertexArray, glEnableVertexAttribArray;
    /// <summary>
    /// Sizes and offsets of buffers are nint because OpenGL defines them as wide as a pointer. They
    /// count bytes, not elements.
    /// </summary>
    public static delegate* unmanaged<uint, nint, void*, uint, void> glBufferData;
    public static delegate* unmanaged<uint, nint, nint, void*, void> glBufferSubData;
    public static delegate* unmanaged<uint, uint, uint, void> glBindBufferBase, glUniformBlockBinding;
    /// <summary>
    /// The byte argument is 1 to map integers to the range 0 to 1, so a color byte of 255 arrives
    /// in the shader as 1.0. The last argument is a byte offset into the bound array buffer.
    /// </summary>
    public static delegate* unmanaged<uint, int, uint, byte, int, nint, void> glVertexAttribPointer;
    /// <summary>
    /// The last argument is a pointer in C, but with a bound element buffer it is an offset in
    /// bytes. Index 6 therefore becomes 24.
    /// </summary>
    public static delegate* unmanaged<uint, int, uint, nint, void> glDrawElements;

    public static delegate* unmanaged<uint, uint> glCreateShader;
    public static delegate* unmanaged<uint> glCreateProgram;
    public static delegate* unmanaged<uint, int, byte**, int*, void> glShaderSource;
    public static delegate* unmanaged<uint, void> glCompileShader, glLinkProgram, glDeleteShader, glDeleteProgram, glUseProgram;
    public static delegate* unmanaged<uint, uint, int*, void> glGetShaderiv, glGetProgramiv;
    public static delegate* unmanaged<uint, int, int*, byte*, void> glGetShaderInfoLog, glGetProgramInfoLog;
    public static delegate* unmanaged<uint, uint, int, int*, int*, uint*, byte*, void> glGetActiveUniform;
    /// <summary>
    /// Expects a name that ends with a zero byte. The result is signed because -1 means that the
    /// program has no such active uniform.
    /// </summary>
    public static delegate* unmanaged<uint, byte*, int> glGetUniformLocation;
    public static delegate* unmanaged<uint, byte*, uint> glGetUniformBlockIndex;
    public static delegate* unmanaged<int, int, void> glUniform1i;
    public static delegate* unmanaged<int, int, float*, void> glUniform1fv, glUniform2fv, glUniform3fv, glUniform4fv;
    /// <summary>
    /// The byte argument tells OpenGL whether to transpose the matrix.
    /// </summary>
    public static delegate* unmanaged<int, int, byte, float*, void> glUniformMatrix4fv;

    /// <summary>Finds the addresses of all functions. A window must exist.</summary>
    public static void Load()
    {
        // Later calls return here and keep the addresses that were found first.
        if (glViewport is not null) return;
        // GetFields without flags returns only public fields, so a private function pointer would
        // stay null.
        foreach (var field in typeof(Gl).GetFields().Where(field => !field.IsLiteral))
            field.SetValue(null, SDL3.SDL_GL_GetProcAddress(field.Name));
    }

    /// <summary>
    /// Wraps the functions that write IDs into an array, for the usual case of one ID. The local
    /// variable lies on the stack, so its address needs no pinning. glCreateProgram returns its ID
    /// directly and does not fit this signature.
    /// </summary>
    public static uint Make(delegate* unmanaged<int, uint*, void> make)
    {
        uint id;
        make(1, &id);
        return id;
    }
}
