namespace Kelto.BattleScene;

/// <summary>Speech bubble with the name of a skill.</summary>
public sealed class SkillTalk : Component
{
    const float SwellSeconds = 0.15f, SettleSeconds = 0.1f, MaxScale = 1.5f, MinScale = 0.5f;

    /// <summary>
    /// The speech bubble has a tip that points at the speaker. This is its position, measured from the lower left corner of the bubble, in canvas units.
    /// </summary>
    static readonly Vector2 tipPosition = new(40, 14);

    [Authored] public Text text = null!;
    [Authored] public TextContentFitter fitter = null!;
    [Authored] public RectTransform paper = null!;

    Character? speaker;

    /// <summary>Position of the bubble at the large portrait of the unit. The bubble is there if it is not shown above the unit on the battlefield.</summary>
    Vector2 portraitPosition;

    /// <summary>True while the animation plays with which the bubble of an ultimate appears.</summary>
    public bool IsOpening { get; private set; }

    protected override void OnCreated() => portraitPosition = Object.Rect.AnchoredPosition;

    protected override void OnLateUpdate()
    {
        if (speaker is { IsDead: true }) Close();
        else FollowUnit();
    }

    /// <summary>Shows the name of an ultimate until the bubble is closed.</summary>
    /// <param name="unit">The unit above which the bubble is shown; null to show it at the large portrait of the current unit.</param>
    public void OpenUltimate(Character? unit, string words)
    {
        SetText(unit, words);
        IsOpening = true;
        new Sequence().Append(Transform.ScaleTo(MaxScale, SwellSeconds)).Append(Transform.ScaleTo(1, SettleSeconds)).Call(() => IsOpening = false).For(Transform);
    }

    /// <summary>Shows the name of a weapon skill.</summary>
    /// <param name="unit">The unit above which the bubble is shown; null to show it at the large portrait of the current unit.</param>
    /// <param name="seconds">Time for which the bubble is shown, in seconds.</param>
    public void OpenWeapon(Character? unit, string words, float seconds)
    {
        SetText(unit, words);
        new Sequence().Append(Transform.ScaleTo(new Vector3(MaxScale, MinScale, 1), SwellSeconds))
            .Append(Transform.ScaleTo(new Vector3(1, MaxScale, 1), SwellSeconds)).Append(Transform.ScaleTo(1, SettleSeconds))
            .Pause(seconds).Call(Close).For(Transform);
    }

    public void Close()
    {
        Tweens.Stop(Transform);
        IsOpening = false;
        Object.ActiveSelf = false;
        Transform.LocalScale = Vector3.One;
    }

    /// <summary>Enlarges the speech bubble for a moment, and then makes it disappear.</summary>
    public void CloseAnimated()
    {
        if (!Object.ActiveSelf) return;
        Tweens.Stop(Transform);
        IsOpening = false;
        Transform.LocalScale = Vector3.One;
        new Sequence().Append(Transform.ScaleTo(MaxScale, SwellSeconds)).Append(Transform.ScaleTo(0, SettleSeconds)).Call(Close).For(Transform);
    }

    /// <summary>Keeps the bubble above the unit's head. If the unit is outside of the screen, moves the bubble to the unit's large portrait.</summary>
    void FollowUnit()
    {
        var (rect, canvas) = (Object.Rect, Canvas.Above(Transform)!.Rect);
        var (room, isLeft) = (canvas.Size / 2, true);
        rect.AnchoredPosition = portraitPosition;
        if (speaker is not null && Core.GetUI<ActionLineUI>()!.GetPositionOverHead(speaker) is { } head)
        {
            // Place the bubble on the side of the head that is nearer to the edge of the screen, so that it does not cover the target. Use the other side if
            // there is no space.
            isLeft = head.X < 0 && head.X - rect.Width > -room.X || head.X + rect.Width > room.X;
            var highest = Core.GetUI<FunctionUI>()!.GetTopLimit(head.X, rect.Width) - rect.Height;
            // If there is no space above the head, place the bubble beside the health bar.
            if (head.Y > highest) head = new Vector2(head.X + (isLeft ? -HpUI.Width : HpUI.Width) / 2, highest);
            rect.Position = canvas.ToWorld(new Vector3(head, 0));
        }
        rect.Pivot = new Vector2(isLeft ? rect.Width - tipPosition.X : tipPosition.X, tipPosition.Y) / rect.Size;
        paper.LocalScale = new Vector3(isLeft ? -1 : 1, 1, 1);
    }

    /// <summary>Shows a text in the bubble.</summary>
    /// <param name="unit">The unit above which the bubble is shown; null to show it at the large portrait of the current unit.</param>
    void SetText(Character? unit, string words)
    {
        Close();
        text.Value = words;
        speaker = unit;
        Object.ActiveSelf = true;
        fitter.Fit();
        FollowUnit();
        Transform.LocalScale = new Vector3(MinScale, MinScale, 1);
    }
}
