namespace Engine;

/// <summary>Scales a canvas so that it has the size for which it was designed, on every screen.</summary>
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
    /// Which side of the canvas keeps its reference size if the screen has other proportions: 0 the width, 1 the height, a value between them a mixture.
    /// If it is null, the whole reference size stays visible.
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

    /// <summary>Returns the pixels per canvas unit for a screen of this size in pixels.</summary>
    public float GetScale(Vector2 pixels)
    {
        var ratio = pixels / referenceSize;
        return match is { } heightWeight ? MathF.Pow(ratio.X, 1 - heightWeight) * MathF.Pow(ratio.Y, heightWeight) : MathF.Min(ratio.X, ratio.Y);
    }

    protected override void OnEnabled() => Get<Canvas>()?.Fit();
}
