namespace Engine.Tests;

/// <summary>Starts the engine with a window of 64 × 48 pixels and reads single pixels. Skips the test if there is no display.</summary>
public sealed class RenderingWorld : IDisposable
{
    static bool isOpen;

    readonly World world = new();
    byte[] pixels = [];

    public RenderingWorld()
    {
        if (!isOpen)
        {
            if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null) Assert.Skip("There is no screen.");
            Window.Open("Test", 64, 48);
            isOpen = true;
        }
        Screen.Resize(64, 48);
        Content.Open(Content.FindShippedFolder());
    }

    /// <summary>Runs and renders one frame.</summary>
    public void RenderFrame()
    {
        world.Step();
        RenderPipeline.Draw();
        pixels = RenderPipeline.ScreenTexture.Read();
    }

    /// <summary>Returns the color of a pixel in the last frame, such as "FF8040". Pixels count from the lower left corner.</summary>
    public string GetPixel(int x, int y) => Convert.ToHexString(pixels, ((Screen.Height - 1 - y) * Screen.Width + x) * 4, 3);

    public void Run(Func<Task> flow) => world.Run(flow);

    public T Load<T>(string key) where T : class
    {
        T? loaded = null;
        Run(async () => loaded = await Assets.Load<T>(key));
        return loaded ?? throw new ArgumentException($"There is no {key}.");
    }

    public List<string> TakeErrors() => world.TakeErrors();

    public static Texture CreateTexture(string color)
    {
        var pixel = BitConverter.GetBytes(Color.Parse(color).ToBytes());
        return new Texture(color, 2, 2, [.. pixel, .. pixel, .. pixel, .. pixel]);
    }

    public void Dispose() => world.Dispose();
}
