namespace Engine;

/// <summary>The state of the GPU. Sends only changes, because each call takes time.</summary>
static unsafe class Device
{
    static readonly uint[] textures = new uint[16];
    static GpuObject? viewBuffer;
    static uint program;
    static uint mesh;
    static int unit;
    static PassState? state;

    /// <summary>True if there is a window.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>Number of draw calls since the start.</summary>
    public static int DrawCount { get; private set; }

    /// <summary>Number of rendered triangles since the start.</summary>
    public static long TriangleCount { get; private set; }

    /// <summary>Maximum number of samples per pixel that the GPU supports.</summary>
    public static int MaxSamples { get; private set; }

    /// <summary>Position of the viewport in the render target, in pixels.</summary>
    public static Vector2 ViewportPosition { get; private set; }

    public static void Open()
    {
        Gl.Load();
        IsOpen = true;
        ResetState();
        viewBuffer = new GpuObject(GpuObjectKind.Buffer);
        Gl.glBindBufferBase(Gl.UniformBuffer, 0, viewBuffer.Id);
        // The front of a triangle is clockwise. Rendering into textures flips the image vertically, which reverses the direction.
        Gl.glFrontFace(Gl.CounterClockwise);
        int samples;
        Gl.glGetIntegerv(Gl.MaxSamples, &samples);
        MaxSamples = samples;
    }

    public static void Close() => IsOpen = false;

    /// <summary>Frees GPU memory that is no longer used.</summary>
    public static void FreeUnused()
    {
        RenderTexture.FreeUnused();
        MultisampledTarget.FreeUnused();
        if (GpuObject.DeleteFreed()) ResetState();
    }

    public static void BindTexture(int toUnit, uint id)
    {
        if (textures[toUnit] == id && unit == toUnit) return;
        if (unit != toUnit) Gl.glActiveTexture(Gl.Texture0 + (uint)toUnit);
        unit = toUnit;
        if (textures[toUnit] == id) return;
        Gl.glBindTexture(Gl.Texture2D, id);
        textures[toUnit] = id;
    }

    public static void UseProgram(uint id)
    {
        if (program == id) return;
        Gl.glUseProgram(id);
        program = id;
    }

    public static void BindMesh(GpuMesh toBind)
    {
        if (mesh == toBind.Id) return;
        Gl.glBindVertexArray(toBind.Id);
        mesh = toBind.Id;
    }

    public static void SetState(PassState newState)
    {
        if (state == newState) return;
        state = newState;
        Switch(Gl.DepthSwitch, newState.ReadsDepth || newState.WritesDepth || newState.OnlyHidden);
        Gl.glDepthFunc(newState.OnlyHidden ? Gl.Greater : newState.ReadsDepth ? Gl.LessOrEqual : Gl.Always);
        Gl.glDepthMask(newState.WritesDepth ? (byte)1 : (byte)0);
        var color = newState.WritesColor ? (byte)1 : (byte)0;
        Gl.glColorMask(color, color, color, color);
        Switch(Gl.CullSwitch, newState.Culling != Culling.None);
        Gl.glCullFace(newState.Culling == Culling.Front ? Gl.Front : Gl.Back);
        Switch(Gl.BlendSwitch, newState.Blending != Blending.None);
        Gl.glBlendEquation(newState.Blending == Blending.Lightest ? Gl.Max : Gl.Add);
        switch (newState.Blending)
        {
            case Blending.Alpha: Gl.glBlendFunc(Gl.One, Gl.OneMinusSourceAlpha); break;
            case Blending.Add: Gl.glBlendFunc(Gl.One, Gl.One); break;
            case Blending.Multiply: Gl.glBlendFunc(Gl.DestinationColor, Gl.OneMinusSourceAlpha); break;
        }

        static void Switch(uint what, bool on)
        {
            if (on) Gl.glEnable(what);
            else Gl.glDisable(what);
        }
    }

    /// <summary>Selects the texture into which the following draw calls render.</summary>
    public static void SetTarget(RenderTexture target) => SetTarget(GpuTexture.Get(target).GetFramebuffer(target), 0, 0, target.Width, target.Height);

    /// <summary>Selects the framebuffer and viewport for the following draw calls. The viewport may be larger than the framebuffer.</summary>
    public static void SetTarget(uint framebuffer, int x, int y, int width, int height)
    {
        Gl.glBindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.glViewport(x, y, width, height);
        ViewportPosition = new Vector2(x, y);
    }

    /// <summary>Limits the following draw calls to an area, in pixels from the first row of the texture; null removes the limit.</summary>
    public static void SetScissor(Rect? area)
    {
        if (area is not { } part)
        {
            Gl.glDisable(Gl.ScissorSwitch);
            return;
        }
        Gl.glEnable(Gl.ScissorSwitch);
        Gl.glScissor((int)part.Min.X, (int)part.Min.Y, (int)part.Width, (int)part.Height);
    }

    public static void Clear(Color? color, bool depth)
    {
        SetState(PassState.Opaque);
        if (color is { } c) Gl.glClearColor(c.R * c.A, c.G * c.A, c.B * c.A, c.A);
        Gl.glClear((color is null ? 0 : Gl.ColorBit) | (depth ? Gl.DepthBit : 0));
    }

    public static void Draw(GpuMesh toDraw, int firstIndex, int indexCount)
    {
        BindMesh(toDraw);
        Gl.glDrawElements(Gl.Triangles, indexCount, Gl.UnsignedInt, firstIndex * sizeof(int));
        DrawCount++;
        TriangleCount += indexCount / 3;
    }

    /// <summary>Copies an area and scales it to the size of the target.</summary>
    /// <param name="area">In pixels from the lower left corner.</param>
    public static void CopyArea(RenderTexture source, Rect area, RenderTexture target)
    {
        SetCopyFramebuffers(GpuTexture.Get(source).GetFramebuffer(source), GpuTexture.Get(target).GetFramebuffer(target));
        var (left, right) = ((int)area.Min.X, (int)area.Max.X);
        var (top, bottom) = (source.Height - (int)area.Max.Y, source.Height - (int)area.Min.Y);
        // Without a GPU, copying with the linear filter takes much longer, even if the size is the same.
        var isSameSize = (right - left, bottom - top) == (target.Width, target.Height);
        Gl.glBlitFramebuffer(left, top, right, bottom, 0, 0, target.Width, target.Height, Gl.ColorBit, isSameSize ? Gl.Nearest : Gl.Linear);
    }

    public static void CopyToWindow(RenderTexture texture)
    {
        SetCopyFramebuffers(GpuTexture.Get(texture).GetFramebuffer(texture), 0);
        Gl.glBlitFramebuffer(0, 0, texture.Width, texture.Height, 0, texture.Height, texture.Width, 0, Gl.ColorBit, Gl.Nearest);
    }

    /// <summary>Selects the framebuffers for the next copy.</summary>
    public static void SetCopyFramebuffers(uint source, uint target)
    {
        Gl.glBindFramebuffer(Gl.ReadFramebuffer, source);
        Gl.glBindFramebuffer(Gl.DrawFramebuffer, target);
    }

    /// <summary>Sends the camera, target and time to all shaders.</summary>
    public static void SetView(in ViewBlock view)
    {
        Gl.glBindBuffer(Gl.UniformBuffer, viewBuffer!.Id);
        fixed (ViewBlock* data = &view) Gl.glBufferData(Gl.UniformBuffer, sizeof(ViewBlock), data, Gl.StreamDraw);
    }

    /// <summary>
    /// Forgets which settings the GPU has, so that all of them are sent again. Call this after other code, such as a library, has used OpenGL.
    /// </summary>
    public static void ResetState()
    {
        Array.Clear(textures);
        (program, mesh, unit, state) = (0, 0, -1, null);
    }
}
