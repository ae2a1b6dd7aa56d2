namespace Kelto;

/// <summary>Movements that a character can make during a line of a story.</summary>
public static class CGActTool
{
    const string ActTag = "StoryAct";

    /// <summary>Distances that move a character out of the screen, to the side and down, in canvas units.</summary>
    const float WayOut = 1042, WayDown = 879;

    const float Nod = 35, Tremble = 7.5f, NodsPerSecond = 3;
    const int TremblesPerSecond = 10;

    public static void SlowShake(SceneObject cg, float time)
        => Begin(cg.Transform.Shake(time, new Vector3(0, Nod, 0), maxDeviation: 0, fades: false, NodsPerSecond));

    public static void QuickShake(SceneObject cg, float time)
        => Begin(cg.Transform.Shake(time, new Vector3(Tremble, 0, 0), maxDeviation: 0, fades: false, Math.Max((int)(time * TremblesPerSecond), 1)));

    public static void Sink(SceneObject cg, float time)
    {
        var home = cg.Transform.LocalPosition;
        Begin(cg.Transform.MoveYTo(home.Y - WayDown, time).Then(() =>
        {
            cg.ActiveSelf = false;
            cg.Transform.LocalPosition = home;
        }));
    }

    public static void MoveBack(SceneObject cg, float time)
        => Begin(cg.Transform.MoveXTo(cg.Transform.LocalPosition.X + WayOut, time).Repeat(2, backAndForth: true));

    /// <summary>Stops all movements at their current position, before other characters use the slots.</summary>
    public static void StopAll() => Tweens.StopTagged(ActTag);

    static void Begin(Tween act) => act.Tagged(ActTag);
}
