namespace Engine;

/// <summary>The graphics card as it is set now. Only what differs is told to it.</summary>
static unsafe class Device
{
    static readonly uint[] textures = new uint[16];
    static CardObject? viewBuffer;
    static uint program;
    static uint mesh;
    static int unit;
    static PassState? state;

    /// <summary>Whether there is a window to draw for.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>How often triangles were drawn, ever.</summary>
    public static int DrawCount { get; private set; }

    /// <summary>How many triangles that were.</summary>
    public static long TriangleCount { get; private set; }

    /// <summary>How many samples a pixel can have.</summary>
    public static int MostSamples { get; private set; }

    /// <summary>The pixel of what is drawn into at which the view begins.</summary>
    public static Vector2 Origin { get; private set; }

    public static void Open()
    {
        Gl.Load();
        IsOpen = true;
        Forget();
        viewBuffer = new CardObject(CardKind.Buffer);
        Gl.glBindBufferBase(Gl.UniformBuffer, 0, viewBuffer.Id);
        // Clockwise triangles are seen from the front; drawing into textures turns them over.
        Gl.glFrontFace(Gl.CounterClockwise);
        int samples;
        Gl.glGetIntegerv(Gl.MostSamples, &samples);
        MostSamples = samples;
    }

    public static void Close() => IsOpen = false;

    /// <summary>Frees what nobody holds any more.</summary>
    public static void TidyUp()
    {
        RenderTexture.TidyUp();
        SampledTarget.TidyUp();
        if (CardObject.DeleteUnused()) Forget();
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

    public static void BindMesh(CardMesh toBind)
    {
        if (mesh == toBind.Id) return;
        Gl.glBindVertexArray(toBind.Id);
        mesh = toBind.Id;
    }

    public static void SetState(PassState newState)
    {
        if (state == newState) return;
        state = newState;
        Switch(Gl.DepthSwitch, newState.ReadsDepth || newState.WritesDepth || newState.IsBehind);
        Gl.glDepthFunc(newState.IsBehind ? Gl.Greater : newState.ReadsDepth ? Gl.LessOrEqual : Gl.Always);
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

    /// <summary>Draws into a texture from now on.</summary>
    public static void SetTarget(RenderTexture target) => SetTarget(CardTexture.Of(target).Target(target), 0, 0, target.Width, target.Height);

    /// <summary>The view may begin and end outside of what is drawn into.</summary>
    public static void SetTarget(uint framebuffer, int x, int y, int width, int height)
    {
        Gl.glBindFramebuffer(Gl.Framebuffer, framebuffer);
        Gl.glViewport(x, y, width, height);
        Origin = new Vector2(x, y);
    }

    /// <summary>Until the next call nothing changes outside of an area, which counts from the first row.</summary>
    public static void Limit(Rect? area)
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
        SetState(PassState.Solid);
        if (color is { } c) Gl.glClearColor(c.R * c.A, c.G * c.A, c.B * c.A, c.A);
        Gl.glClear((color is null ? 0 : Gl.ColorBit) | (depth ? Gl.DepthBit : 0));
    }

    public static void Draw(CardMesh toDraw, int firstIndex, int indexCount)
    {
        BindMesh(toDraw);
        Gl.glDrawElements(Gl.Triangles, indexCount, Gl.UnsignedInt, firstIndex * sizeof(int));
        DrawCount++;
        TriangleCount += indexCount / 3;
    }

    /// <summary>The area counts from the bottom left.</summary>
    public static void CopyPart(RenderTexture source, Rect area, RenderTexture target)
    {
        Connect(CardTexture.Of(source).Target(source), CardTexture.Of(target).Target(target));
        var (left, right) = ((int)area.Min.X, (int)area.Max.X);
        var (top, bottom) = (source.Height - (int)area.Max.Y, source.Height - (int)area.Min.Y);
        // Without a graphics card it takes far longer when it may have to smooth.
        var isSameSize = (right - left, bottom - top) == (target.Width, target.Height);
        Gl.glBlitFramebuffer(left, top, right, bottom, 0, 0, target.Width, target.Height, Gl.ColorBit, isSameSize ? Gl.Nearest : Gl.Linear);
    }

    public static void CopyToWindow(RenderTexture picture)
    {
        Connect(CardTexture.Of(picture).Target(picture), 0);
        Gl.glBlitFramebuffer(0, 0, picture.Width, picture.Height, 0, picture.Height, picture.Width, 0, Gl.ColorBit, Gl.Nearest);
    }

    /// <summary>Chooses the framebuffers for the next copy.</summary>
    public static void Connect(uint source, uint target)
    {
        Gl.glBindFramebuffer(Gl.ReadFramebuffer, source);
        Gl.glBindFramebuffer(Gl.DrawFramebuffer, target);
    }

    /// <summary>What all shaders know of the camera, the target and the time.</summary>
    public static void SetView(in ViewBlock view)
    {
        Gl.glBindBuffer(Gl.UniformBuffer, viewBuffer!.Id);
        fixed (ViewBlock* data = &view) Gl.glBufferData(Gl.UniformBuffer, sizeof(ViewBlock), data, Gl.StreamDraw);
    }

    /// <summary>After somebody else has told the card something.</summary>
    public static void Forget()
    {
        Array.Clear(textures);
        (program, mesh, unit, state) = (0, 0, -1, null);
    }
}
