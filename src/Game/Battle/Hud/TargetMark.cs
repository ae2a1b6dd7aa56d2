namespace Kelto.BattleScene;

/// <summary>Mark on the ground under a selected target. When it appears, it shrinks to its normal size.</summary>
public sealed class TargetMark : Component
{
    const float InitialScale = 1.3f, Seconds = 0.2f;

    /// <summary>Half the normal width of the mark, in world units.</summary>
    public float Size { get; set; }

    Projector Mark => field ??= Get<Projector>()!;

    protected override void OnEnabled()
        => Tweens.Value(InitialScale, 1, Seconds, fraction => Mark.OrthographicSize = Size * fraction).With(Ease.OutCubic).For(this);
}
