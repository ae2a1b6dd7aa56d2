namespace Benchmarks;

/// <summary>Renders frames as the game does, but waits until the GPU has finished.</summary>
static unsafe class Frames
{
    public static void Draw()
    {
        Loop.Step(1 / 30f);
        RenderPipeline.Draw();
        Gl.glFinish();
    }

    /// <summary>Prints the draw calls and triangles of a frame. Throws if there are too many draw calls.</summary>
    public static void CheckDrawCalls(Action frame, int maxDrawCalls)
    {
        var (drawsBefore, trianglesBefore) = (Device.DrawCount, Device.TriangleCount);
        frame();
        var (draws, triangles) = (Device.DrawCount - drawsBefore, Device.TriangleCount - trianglesBefore);
        Console.WriteLine($"// {draws} draw calls, {triangles} triangles");
        if (draws > maxDrawCalls) throw new InvalidOperationException($"A frame needs {draws} draw calls, but the limit is {maxDrawCalls}.");
    }

    public static T Load<T>(string key) where T : class
    {
        var load = Assets.Load<T>(key);
        while (!load.IsCompleted)
        {
            Loop.Step(0);
            Thread.Sleep(1);
        }
        return load.Result ?? throw new ArgumentException($"The content has no asset \"{key}\".");
    }
}
