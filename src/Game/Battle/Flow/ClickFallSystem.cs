namespace Kelto.BattleScene;

/// <summary>Shows on the ground where somebody may land.</summary>
[Unbuilt]
public sealed class ClickFallSystem : IGameSystem
{
    /// <summary>A circle round somebody's own room.</summary>
    public void OpenCircleProjector(Vector3 center, float characterRange, float circleRange)
    {
    }

    public void OpenSectorProjector(Vector3 position, Vector3 forward, float angle, float length)
    {
    }

    /// <summary>The second of two.</summary>
    public void OpenSectorProjector2(Vector3 position, Vector3 forward, float angle, float length)
    {
    }
}
