using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>Base class for benchmarks that render a scene of the game. For comparison, they also render its meshes without the scene.</summary>
public abstract class WorldBenchmarks
{
    MeshesOnlyRenderer meshes = null!;

    [Params(0, 2)]
    public int QualityLevel { get; set; }

    protected abstract int MaxDrawCalls { get; }

    [GlobalSetup]
    public void Open()
    {
        Loop.Reset();
        Kelto.GameLayers.Define();
        Window.Open("Benchmark", 1600, 900);
        Content.Open(Content.FindShippedFolder());
        Quality.Level = QualityLevel;
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.Add<Camera>();
        camera.Add<Grading>();
        Build(camera);
        for (var i = 0; i < 20; i++) Frame();
        Frames.CheckDrawCalls(Frame, MaxDrawCalls);
        meshes = new MeshesOnlyRenderer(camera);
    }

    [Benchmark]
    public void Frame() => Frames.Draw();

    [Benchmark(Baseline = true)]
    public void MeshesOnly() => meshes.Draw();

    protected abstract void Build(Camera camera);
}
