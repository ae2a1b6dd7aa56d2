namespace Engine;

/// <summary>Makes a canvas keep the size for which it was designed, whatever the size of the screen.</summary>
public sealed class CanvasScaler : Component
{
    Vector2 referenceSize = new(1920, 1080);
    float match;

    [Authored]
    public Vector2 ReferenceSize
    {
        get => referenceSize;
        set
        {
            referenceSize = value;
            Get<Canvas>()?.Fit();
        }
    }

    /// <summary>What is kept where the proportions differ: 0 the width, 1 the height, between them some of both.</summary>
    [Authored]
    public float Match
    {
        get => match;
        set
        {
            match = value;
            Get<Canvas>()?.Fit();
        }
    }

    /// <summary>Pixels for each unit of the canvas.</summary>
    public float ScaleFor(Vector2 pixels)
    {
        var ratio = pixels / referenceSize;
        return MathF.Pow(ratio.X, 1 - match) * MathF.Pow(ratio.Y, match);
    }

    protected override void OnEnabled() => Get<Canvas>()?.Fit();
}
