namespace Benchmarks;

/// <summary>Draws frames as the game does, but waits until the graphics card is done.</summary>
static unsafe class Frames
{
    public static void Draw()
    {
        Loop.Step(1 / 30f);
        RenderPipeline.Draw();
        Gl.glFinish();
    }

    /// <summary>Tells what a frame takes, and fails where that is too much.</summary>
    public static void Count(Action frame, int mostDraws)
    {
        var (drawsBefore, trianglesBefore) = (Device.DrawCount, Device.TriangleCount);
        frame();
        var (draws, triangles) = (Device.DrawCount - drawsBefore, Device.TriangleCount - trianglesBefore);
        Console.WriteLine($"// {draws} draws, {triangles} triangles");
        if (draws > mostDraws) throw new InvalidOperationException($"A frame took {draws} draws.");
    }

    public static T Load<T>(string key) where T : class
    {
        var load = Assets.Load<T>(key);
        while (!load.IsCompleted)
        {
            Loop.Step(0);
            Thread.Sleep(1);
        }
        return load.Result ?? throw new ArgumentException($"There is no {key}.");
    }
}
