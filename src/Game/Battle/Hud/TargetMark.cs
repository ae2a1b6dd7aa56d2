namespace Kelto.BattleScene;

/// <summary>The mark on the ground under whoever is aimed at. It closes round her when it comes.</summary>
public sealed class TargetMark : Component
{
    const float Opened = 1.3f, Seconds = 0.2f;

    /// <summary>Half its width, once it has closed.</summary>
    public float Size { get; set; }

    Projector Mark => field ??= Get<Projector>()!;

    protected override void OnEnabled()
        => Tweens.Value(Opened, 1, Seconds, share => Mark.OrthographicSize = Size * share).With(Ease.OutCubic).For(this);
}
