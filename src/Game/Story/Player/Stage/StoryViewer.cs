namespace Kelto;

/// <summary>Moves and zooms the view of a story scene. The background moves less than the characters, because it is farther away.</summary>
sealed class StoryViewer(Transform people, TalkBackgroundAdjust place)
{
    /// <summary>Size of the characters when the whole scene is visible, as a factor of their normal size.</summary>
    public const float FromAfar = 0.92f;

    /// <summary>Movement of the view toward the speaker, as a fraction of the speaker's distance from the center.</summary>
    public const float Follow = 0.6f;

    const float FollowSeconds = 0.9f, ApproachSeconds = 1.8f, StartSeconds = 0.35f;

    /// <summary>Movement of the background, as a fraction of the characters' movement.</summary>
    const float Distance = 0.35f;

    float aside, near = FromAfar;

    /// <summary>
    /// Converts a horizontal position in the scene to a position on the screen, both measured from the center. The result is valid when the view has stopped
    /// moving.
    /// </summary>
    public float Sees(float x) => aside + x * near;

    /// <summary>Moves the view to a position in the scene.</summary>
    /// <param name="x">Horizontal position, measured from the center of the scene.</param>
    /// <param name="nearness">Size of the characters as a factor; 1 is their normal size.</param>
    /// <param name="isStartled">True to zoom quickly.</param>
    public void Look(float x, float nearness, bool isStartled = false)
    {
        (aside, near) = (-x * Follow, nearness);
        people.MoveXTo(aside, FollowSeconds).With(Ease.InOutCubic);
        people.ScaleTo(nearness, isStartled ? StartSeconds : ApproachSeconds).With(Ease.InOutCubic);
    }

    public void StepBack()
    {
        Tweens.Stop(people);
        people.LocalPosition = people.LocalPosition with { X = 0 };
        people.LocalScale = new Vector3(FromAfar);
    }

    /// <summary>Moves and scales the background together with the characters.</summary>
    public void Update()
    {
        var nearness = people.LocalScale.X - FromAfar;
        (place.Aside, place.Nearness) = (people.LocalPosition.X * Distance, 1 + nearness * Distance);
        Material.Globals.Set("_StageFocus", Math.Clamp(nearness / (1 - FromAfar), 0, 1));
    }
}
