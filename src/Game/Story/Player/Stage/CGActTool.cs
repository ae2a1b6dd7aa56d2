namespace Kelto;

/// <summary>Movements that a character can make during a line of a story.</summary>
public static class CGActTool
{
    const string ActTag = "StoryAct";

    /// <summary>Distance to the side that moves a character out of the screen, in canvas units.</summary>
    const float ExitDistanceX = 1042;

    /// <summary>Distance downward that moves a character out of the screen, in canvas units.</summary>
    const float ExitDistanceY = 879;

    const float NodDistance = 35, TrembleDistance = 7.5f, NodsPerSecond = 3;
    const int TremblesPerSecond = 10;

    public static void SlowShake(SceneObject cg, float time)
        => Register(cg.Transform.Shake(time, new Vector3(0, NodDistance, 0), maxDeviation: 0, fades: false, NodsPerSecond));

    public static void QuickShake(SceneObject cg, float time)
        => Register(cg.Transform.Shake(time, new Vector3(TrembleDistance, 0, 0), maxDeviation: 0, fades: false, Math.Max((int)(time * TremblesPerSecond), 1)));

    public static void Sink(SceneObject cg, float time)
    {
        var home = cg.Transform.LocalPosition;
        Register(cg.Transform.MoveYTo(home.Y - ExitDistanceY, time).Then(() =>
        {
            cg.ActiveSelf = false;
            cg.Transform.LocalPosition = home;
        }));
    }

    public static void MoveBack(SceneObject cg, float time)
        => Register(cg.Transform.MoveXTo(cg.Transform.LocalPosition.X + ExitDistanceX, time).Repeat(2, backAndForth: true));

    /// <summary>Stops all movements at their current position, before other characters use the slots.</summary>
    public static void StopAll() => Tweens.StopTagged(ActTag);

    static void Register(Tween movement) => movement.Tagged(ActTag);
}
