namespace Kelto;

/// <summary>Moves and zooms the view of a story scene. The background moves less than the characters, because it is farther away.</summary>
sealed class StoryView(Transform characters, TalkBackgroundAdjust background)
{
    /// <summary>Size of the characters when the whole scene is visible, as a factor of their normal size.</summary>
    public const float OverviewScale = 0.92f;

    /// <summary>Movement of the view toward the speaker, as a fraction of the speaker's distance from the center.</summary>
    public const float FollowFraction = 0.6f;

    const float FollowSeconds = 0.9f, ApproachSeconds = 1.8f, StartSeconds = 0.35f;

    /// <summary>Movement of the background, as a fraction of the characters' movement.</summary>
    const float BackgroundFraction = 0.35f;

    float offsetX, scale = OverviewScale;

    /// <summary>
    /// Converts a horizontal position in the scene to a position on the screen, both measured from the center. The result is valid when the view has stopped
    /// moving.
    /// </summary>
    public float ToScreenX(float x) => offsetX + x * scale;

    /// <summary>Moves the view to a position in the scene.</summary>
    /// <param name="x">Horizontal position, measured from the center of the scene.</param>
    /// <param name="newScale">Size of the characters as a factor; 1 is their normal size.</param>
    /// <param name="isQuick">True to zoom quickly.</param>
    public void MoveTo(float x, float newScale, bool isQuick = false)
    {
        (offsetX, scale) = (-x * FollowFraction, newScale);
        characters.MoveXTo(offsetX, FollowSeconds).With(Ease.InOutCubic);
        characters.ScaleTo(newScale, isQuick ? StartSeconds : ApproachSeconds).With(Ease.InOutCubic);
    }

    public void Reset()
    {
        Tweens.Stop(characters);
        characters.LocalPosition = characters.LocalPosition with { X = 0 };
        characters.LocalScale = new Vector3(OverviewScale);
    }

    /// <summary>Moves and scales the background together with the characters.</summary>
    public void Update()
    {
        var zoom = characters.LocalScale.X - OverviewScale;
        (background.OffsetX, background.Zoom) = (characters.LocalPosition.X * BackgroundFraction, 1 + zoom * BackgroundFraction);
        Material.Globals.Set("_StageFocus", Math.Clamp(zoom / (1 - OverviewScale), 0, 1));
    }
}
