namespace Kelto.BattleScene;

/// <summary>Square with the portrait of one unit in the displayed turn order.</summary>
public sealed class ActionSquare : Component
{
    const float SHOCK_SEC = 0.7f, MOVE_SEC = 0.2f, MOVE_DISTANCE = 50, DISAPPEAR_MOVE_DISTANCE = 135;
    const float ShockStrength = 20, BlinkSeconds = 0.25f, EnterSeconds = 0.4f, SpringSeconds = 0.15f;

    [Authored] public Image ground = null!, actionImage = null!, hpImage = null!, typeIcon = null!, elementsIcon = null!;

    /// <summary>Image on the square that is shown while the unit can use its ultimate.</summary>
    [Authored] public Image ultimateImage = null!;

    /// <summary>Image on the square that is shown while the player can drag the square up to use the unit's ultimate.</summary>
    [Authored] public Image unlockImage = null!;

    /// <summary>Image that is shown while the unit is the target.</summary>
    [Authored] public Image targetImage = null!;
    [Authored] public SceneObject frameFObj = null!, frameEObj = null!;

    /// <summary>Sprites of the health bar: index 0 for the player's units, index 1 for the enemies.</summary>
    [Authored] public Sprite[] fills = null!;
    [Authored] public Color[] grounds = null!;
    [Authored] public Button button = null!;
    [Authored] public PointerEvents trigger = null!;

    Character m_character = null!;

    public bool isDisappearing { get; private set; }

    /// <summary>True while the square is higher than the others, because the unit is the target.</summary>
    public bool IsRaised => targetImage.Object.ActiveSelf;

    public RectTransform actionRect => actionImage.Rect;

    public void SetInfo(Sprite? i_sprite, Sprite? i_fiveElementSprite, Sprite? i_typeIcon, bool isCompanion)
    {
        (actionImage.Sprite, elementsIcon.Sprite, typeIcon.Sprite) = (i_sprite, i_fiveElementSprite, i_typeIcon);
        var side = isCompanion ? 0 : 1;
        (frameFObj.ActiveSelf, frameEObj.ActiveSelf, hpImage.Sprite, ground.Color) = (isCompanion, !isCompanion, fills[side], grounds[side]);
    }

    public void Init(Character unit, Action<Character>? OnClickActionSquare, Action<Character>? OnDragActionSqure)
    {
        (m_character, unit.Appearance.actionSquare) = (unit, this);
        targetImage.Object.ActiveSelf = false;
        UpdateHpFillAmount(0);
        button.Clicked = () => OnClickActionSquare?.Invoke(unit);
        trigger.Dragged = _ => OnDragActionSqure?.Invoke(unit);
        trigger.DragEnded = _ => OnButtonPointerUP();
    }

    public Character GetCharacter() => m_character;

    public bool IsDead() => m_character.IsDead;

    public void UpdateHpFillAmount(float changeSpeed) => hpImage.Fill(m_character.HpProportion, changeSpeed);

    public void UpdateUltSkillUI()
    {
        var isReady = m_character.UltimateSkill is not null && (m_character.UnyongState == UnyongState.Encouragement || m_character.IsUseUlt)
            && !m_character.Fight.Rules.IsSkillSealed(m_character);
        SetUltImage(isReady);
        UpdateUnlockImage(isReady && m_character.Faction == Faction.Sabrel && !BattlePanel.IsAuto);
    }

    public void SetUltImage(bool isShown) => Blink(ultimateImage, isShown);

    public void UpdateUnlockImage(bool isShown) => Blink(unlockImage, isShown);

    /// <summary>Colours the portrait red for a moment, because the unit was hit. The tint is weak enough to recognise the face.</summary>
    public void Shock()
    {
        actionImage.ColorTo(new Color(1, 0.5f, 0.42f), SHOCK_SEC * 0.6f).Then(() => actionImage.ColorTo(Color.White, SHOCK_SEC * 0.6f));
        if (!Tweens.IsPlaying(actionRect)) actionRect.Shake(SHOCK_SEC, Vector3.UnitX * ShockStrength);
    }

    /// <summary>Raises the square a little and shows the target image on it, because the unit is the target.</summary>
    public void Rise()
    {
        Tweens.Stop(Transform);
        Transform.MoveYTo(MOVE_DISTANCE, MOVE_SEC);
        targetImage.Object.ActiveSelf = true;
    }

    public void Drop()
    {
        if (!IsRaised) return;
        Transform.MoveYTo(0, MOVE_SEC);
        targetImage.Object.ActiveSelf = false;
    }

    public void Disappear(Action? onComplete)
    {
        isDisappearing = true;
        SetUltImage(false);
        Transform.MoveYTo(Transform.LocalPosition.Y + DISAPPEAR_MOVE_DISTANCE, MOVE_SEC);
        Object.GetOrAdd<Group>().FadeTo(0, MOVE_SEC).Then(() =>
        {
            isDisappearing = false;
            Object.DestroyNow();
            onComplete?.Invoke();
        });
    }

    /// <summary>Fades the square out and in again, because it moves to another place in the turn order.</summary>
    /// <param name="change">Duration of each of the two fades, in seconds.</param>
    /// <param name="away">Time for which the square is invisible, in seconds.</param>
    public void FadeOutAndIn(float change, float away)
    {
        var group = Object.GetOrAdd<Group>();
        new Sequence().Append(group.FadeTo(0, change).With(Ease.OutCubic)).Pause(away).Append(group.FadeTo(1, change).With(Ease.InCubic)).For(group);
    }

    /// <summary>Moves the square out of the row, to the large portrait of the current unit.</summary>
    public void MoveNowActionSquare(float x, float y, float z, Action? onComplete)
        => Transform.MoveTo(new Vector3(x, y, z), EnterSeconds).Then(() => onComplete?.Invoke());

    public void Move(float x, float y, float z, float delay) => Transform.MoveTo(new Vector3(x, y, z), MOVE_SEC).After(delay);

    public void SetLocalPosition(float x, float y, float z)
    {
        Tweens.Stop(Transform);
        Transform.LocalPosition = new Vector3(x, y, z);
    }

    /// <summary>
    /// Called when the player releases the square after a drag. The square returns to its place in the turn order, unless the unit uses its ultimate.
    /// </summary>
    public void OnButtonPointerUP()
    {
        Core.GetUI<ActionLineUI>()?.EndDrag(this);
        if (m_character is { Faction: Faction.Sabrel, IsUseUlt: false }) Transform.MoveYTo(0, SpringSeconds);
    }

    /// <summary>Returns the middle of the portrait, in pixels of the screen.</summary>
    public Vector2 GetActionSquareScreenPosition() => actionRect.GetScreenCenter();

    /// <summary>A square that is disabled during a drag does not receive the release event. End the drag here instead.</summary>
    protected override void OnDisabled() => Core.GetUI<ActionLineUI>()?.EndDrag(this);

    static void Blink(Image mark, bool isShown)
    {
        if (mark.Object.ActiveSelf == isShown && (!isShown || Tweens.IsPlaying(mark))) return;
        Tweens.Stop(mark);
        mark.Object.ActiveSelf = isShown;
        if (!isShown) return;
        mark.Color = Color.White;
        mark.FadeTo(0.5f, BlinkSeconds).With(Ease.InCubic).Repeat(backAndForth: true);
    }
}
