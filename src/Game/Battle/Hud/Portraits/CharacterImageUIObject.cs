namespace Kelto.BattleScene;

/// <summary>Large portrait of the current unit, or of its target.</summary>
public sealed class CharacterImageUIObject : CharacterUIBaseObject
{
    const int EffectsPerPage = 6, EffectsPerRow = 3;
    const float LargeState = 62, SmallState = 42;
    const float SlideSeconds = 0.5f, GlowSeconds = 0.5f, TalkSeconds = 0.1f, Drop = 158, Rise = 180;

    [Authored] public Button infoBtn = null!, buffBtn = null!;
    [Authored] public Image imageV2 = null!, elementsBGImage = null!, rim = null!;

    /// <summary>Image that glows while the unit has enough morale for its ultimate.</summary>
    [Authored] public Image fullUnyongImage = null!;

    /// <summary>Object that is shown if the unit will use its ultimate in its next attack.</summary>
    [Authored] public SceneObject ultimateObject = null!;

    /// <summary>Area of the portrait on the canvas.</summary>
    [Authored] public RectTransform infoRect = null!;
    [Authored] public BattleInfoUIBuffShelf buffShelf = null!;
    [Authored] public GridLayout buffGrid = null!;
    [Authored] public LossMark lossMark = null!;

    /// <summary>Shows how much damage the planned attack will do to this unit.</summary>
    [Authored] public Figures forecast = null!;

    /// <summary>Sprites of the frame and of the health bar. Index 0 is for the player's units, index 1 for the enemies.</summary>
    [Authored] public Sprite[] rims = null!, fills = null!;

    /// <summary>True if the unit on this portrait looks to the right.</summary>
    [Authored] public bool looksRight;

    Vector2 normalPosition;
    Group group = null!;

    RectTransform rectTransform => (RectTransform)Transform;

    Vector2 HiddenPosition => normalPosition - new Vector2(rectTransform.Width, 0);

    public void Initialize()
    {
        (normalPosition, group) = (rectTransform.AnchoredPosition, Object.GetOrAdd<Group>());
        buffShelf.Init(EffectsPerPage);
    }

    public override void SetCharacterData(Character unit)
    {
        base.SetCharacterData(unit);
        var side = unit.Faction == Faction.Sabrel ? 0 : 1;
        (rim.Sprite, hpImage.Sprite) = (rims[side], fills[side]);
        elementsBGImage.Sprite = unit.Appearance.AssetInfo?.fiveElementsBGImage;
        var turned = looksRight ? unit.Appearance.AssetInfo?.battleBImageRight : null;
        imageV2.Sprite = turned ?? unit.Appearance.AssetInfo?.battleBImage;
        imageV2.Transform.LocalScale = new Vector3(looksRight && turned is null ? -1 : 1, 1, 1);
        ShowUltimate(unit);
        SetBuffs(unit.buffList);
        SetForecast(default);
    }

    /// <summary>Shows how much damage the planned attack will do to this unit.</summary>
    public void SetForecast(Forecast expected)
    {
        lossMark.Show(NowCharacter!, expected);
        forecast.Object.Parent!.ActiveSelf = expected.Damage > 0;
        (forecast.Value, forecast.Font) = (expected.Text, expected.Font);
    }

    /// <summary>Shows the icons of the unit's status effects. Up to three icons are large. More icons are small, in two rows.</summary>
    public void SetBuffs(List<Utility>? buffs)
    {
        buffShelf.SetBuffs(buffs);
        buffGrid.CellSize = new Vector2(buffShelf.Count > EffectsPerRow ? SmallState : LargeState);
    }

    public Vector3 GetCenterPosition() => infoRect.ToWorld(new Vector3(infoRect.Rect.Center, 0));

    public void SetInfoButtonListener(Action? listener) => infoBtn.Clicked = listener;

    public void SetBuffButtonListener(Action? listener) => buffBtn.Clicked = listener;

    /// <summary>Moves the portrait in from the left.</summary>
    public void ImageMoveRight(Action? onComplete)
    {
        rectTransform.AnchoredPosition = HiddenPosition;
        rectTransform.SlideTo(normalPosition, SlideSeconds).Then(() => onComplete?.Invoke());
    }

    /// <summary>Moves the old portrait out to the left. It is a copy, because this object already shows the next unit.</summary>
    public void ImageMoveLeft() => MoveCopyAway(HiddenPosition);

    /// <summary>Moves the portrait in from above.</summary>
    public void ImageMoveDown(Action? onComplete)
    {
        Tweens.Stop(rectTransform);
        Tweens.Stop(group);
        (group.Alpha, rectTransform.AnchoredPosition) = (0, normalPosition + new Vector2(0, Drop));
        group.FadeTo(1, SlideSeconds).With(Ease.InCubic);
        rectTransform.SlideTo(normalPosition, SlideSeconds).Then(() => onComplete?.Invoke());
    }

    /// <summary>Moves the old portrait up and fades it out. It is a copy, because this object already shows the next unit.</summary>
    public void FadePrevImage()
    {
        var copy = MoveCopyAway(normalPosition + new Vector2(0, Rise));
        copy.Transform.MoveToFirst();
        copy.Child("WeaponSkillTalk")?.Transform.ScaleTo(0, TalkSeconds);
    }

    SceneObject MoveCopyAway(Vector2 to)
    {
        var copy = Object.Copy(Object.Parent);
        copy.Rect.AnchoredPosition = normalPosition;
        copy.Rect.SlideTo(to, SlideSeconds);
        var shown = copy.GetOrAdd<Group>();
        shown.Alpha = 1;
        shown.FadeTo(0, SlideSeconds).With(Ease.InCubic).Then(copy.Destroy);
        return copy;
    }

    void ShowUltimate(Character unit)
    {
        Tweens.Stop(fullUnyongImage);
        var isReady = unit is { UltimateSkill: not null, IsUseUlt: false, UnyongState: UnyongState.Encouragement } && !BattlePanel.IsAuto;
        ultimateObject.ActiveSelf = unit is { UltimateSkill: not null, IsUseUlt: true };
        fullUnyongImage.Object.ActiveSelf = isReady;
        if (!isReady) return;
        fullUnyongImage.Alpha = 1;
        fullUnyongImage.FadeTo(0.5f, GlowSeconds).With(Ease.InOutCubic).Repeat(backAndForth: true);
    }
}
