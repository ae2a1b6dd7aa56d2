namespace Kelto.BattleScene;

/// <summary>The bubble in which somebody calls out her skill.</summary>
public sealed class SkillTalk : Component
{
    const float SwellSeconds = 0.15f, SettleSeconds = 0.1f, Swollen = 1.5f, Small = 0.5f;

    /// <summary>How far from its left lower corner its tail ends.</summary>
    static readonly Vector2 tail = new(40, 14);

    [Authored] public Text text = null!;
    [Authored] public TextContentFitter fitter = null!;
    [Authored] public RectTransform paper = null!;

    Character? speaker;

    /// <summary>Where its tail ends on her portrait.</summary>
    Vector2 home;

    /// <summary>The call of an ultimate is only beginning.</summary>
    public bool IsOpening { get; private set; }

    protected override void OnCreated() => home = Object.Rect.AnchoredPosition;

    protected override void OnLateUpdate()
    {
        if (speaker is { IsDead: true }) Close();
        else Follow();
    }

    /// <summary>Stays until it is closed.</summary>
    /// <inheritdoc cref="Say"/>
    public void OpenUltimate(Character? unit, string words)
    {
        Say(unit, words);
        IsOpening = true;
        new Sequence().Append(Transform.ScaleTo(Swollen, SwellSeconds)).Append(Transform.ScaleTo(1, SettleSeconds)).Call(() => IsOpening = false).For(Transform);
    }

    /// <param name="seconds">How long it stays.</param>
    /// <inheritdoc cref="Say"/>
    public void OpenWeapon(Character? unit, string words, float seconds)
    {
        Say(unit, words);
        new Sequence().Append(Transform.ScaleTo(new Vector3(Swollen, Small, 1), SwellSeconds))
            .Append(Transform.ScaleTo(new Vector3(1, Swollen, 1), SwellSeconds)).Append(Transform.ScaleTo(1, SettleSeconds))
            .Pause(seconds).Call(Close).For(Transform);
    }

    public void Close()
    {
        Tweens.Stop(Transform);
        IsOpening = false;
        Object.ActiveSelf = false;
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>As above, but it is seen to go.</summary>
    public void Shrink()
    {
        if (!Object.ActiveSelf) return;
        Tweens.Stop(Transform);
        IsOpening = false;
        Transform.LocalScale = Vector3.One;
        new Sequence().Append(Transform.ScaleTo(Swollen, SwellSeconds)).Append(Transform.ScaleTo(0, SettleSeconds)).Call(Close).For(Transform);
    }

    /// <summary>It hangs over her head, or on her portrait while she is out of the picture.</summary>
    void Follow()
    {
        var (rect, canvas) = (Object.Rect, Canvas.Above(Transform)!.Rect);
        var (room, isLeft) = (canvas.Size / 2, true);
        rect.AnchoredPosition = home;
        if (speaker is not null && Core.GetUI<ActionLineUI>()!.PlaceOverHead(speaker) is { } head)
        {
            // It does not lie over whom she runs at.
            isLeft = head.X < 0 && head.X - rect.Width > -room.X || head.X + rect.Width > room.X;
            var highest = Core.GetUI<FunctionUI>()!.Ceiling(head.X, rect.Width) - rect.Height;
            // Where it would hang lower than her head, it is beside her own bar.
            if (head.Y > highest) head = new Vector2(head.X + (isLeft ? -HpUI.Width : HpUI.Width) / 2, highest);
            rect.Position = canvas.ToWorld(new Vector3(head, 0));
        }
        rect.Pivot = new Vector2(isLeft ? rect.Width - tail.X : tail.X, tail.Y) / rect.Size;
        paper.LocalScale = new Vector3(isLeft ? -1 : 1, 1, 1);
    }

    /// <param name="unit">Over whose head it hangs; null for her portrait.</param>
    void Say(Character? unit, string words)
    {
        Close();
        text.Value = words;
        speaker = unit;
        Object.ActiveSelf = true;
        fitter.Fit();
        Follow();
        Transform.LocalScale = new Vector3(Small, Small, 1);
    }
}
