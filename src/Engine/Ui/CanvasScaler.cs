namespace Engine;

/// <summary>Makes a canvas keep the size for which it was designed, whatever the size of the screen.</summary>
public sealed class CanvasScaler : Component
{
    Vector2 referenceSize = new(1920, 1080);
    float? match;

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

    /// <summary>
    /// What is kept where the proportions differ: 0 the width, 1 the height, between them some of both.
    /// Null is whichever leaves all of the reference size on the screen.
    /// </summary>
    [Authored]
    public float? Match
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
        return match is { } share ? MathF.Pow(ratio.X, 1 - share) * MathF.Pow(ratio.Y, share) : MathF.Min(ratio.X, ratio.Y);
    }

    protected override void OnEnabled() => Get<Canvas>()?.Fit();
}
