namespace Kelto;

/// <summary>Whoever watches a story. He turns to people and comes nearer; the place behind them, which is farther away, moves less.</summary>
sealed class StoryViewer(Transform people, TalkBackgroundAdjust place)
{
    /// <summary>How large everybody is as long as he takes in the whole place.</summary>
    public const float FromAfar = 0.92f;

    /// <summary>How much of the way to whoever speaks he goes with his eyes, so that she is seen over her words.</summary>
    public const float Follow = 0.6f;

    const float FollowSeconds = 0.9f, ApproachSeconds = 1.8f, StartSeconds = 0.35f;

    /// <summary>How much of all that the place moves.</summary>
    const float Distance = 0.35f;

    float aside, near = FromAfar;

    /// <summary>Where he sees what stands there, from the middle of the screen, as soon as he has turned to it.</summary>
    public float Sees(float x) => aside + x * near;

    /// <param name="x">From the middle of the stage.</param>
    /// <param name="nearness">1 is in the middle of the people.</param>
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

    /// <summary>Lets the place follow the people.</summary>
    public void Update()
    {
        var nearness = people.LocalScale.X - FromAfar;
        (place.Aside, place.Nearness) = (people.LocalPosition.X * Distance, 1 + nearness * Distance);
        Material.Globals.Set("_StageFocus", Math.Clamp(nearness / (1 - FromAfar), 0, 1));
    }
}
