namespace Kelto.BattleScene;

/// <summary>Health bar above a unit, with its status effects, the expected damage and the chance of a counter-attack.</summary>
public sealed class HpObject : Component
{
    const float BareHeight = 48, StatesHeight = 64, ForecastHeight = 40, CounterAttackIconWidth = 84;

    /// <summary>
    /// Maximum horizontal distance between the middle of the health bar and the upper end of the line that connects the bar with the unit's head, in canvas
    /// units.
    /// </summary>
    const float StemLength = 14;

    /// <summary>
    /// A line connects the health bar with the unit's head. Its upper end stays near the middle of the bar. This is the maximum horizontal distance between the
    /// two, in canvas units.
    /// </summary>
    const float StemReach = 60;
    const float BlinkOpacity = 0.7f, BlinkSeconds = 0.5f, FadeSpeed = 5;

    /// <summary>Colours of the morale bar at 0, 50 and 100 morale.</summary>
    static readonly Color[] moraleColors = [ConstData.UNYOUNG_COLOR_0, ConstData.UNYOUNG_COLOR_50, ConstData.UNYOUNG_COLOR_100];

    /// <summary>Colours of the morale bar's frame at 0, 50 and 100 morale.</summary>
    static readonly Color[] moraleFrameColors = [ConstData.UNYONG_FRAME_COLOR_0, ConstData.UNYONG_FRAME_COLOR_50, ConstData.UNYONG_FRAME_COLOR_100];

    [Authored] public Image frameImage = null!, hpImage = null!, unyongImage = null!, unyongFrameImage = null!;
    [Authored] public Image elementsIcon = null!, typeIcon = null!, stem = null!;
    [Authored] public TacticsIcons tactics = null!;
    [Authored] public Figures forecast = null!;
    [Authored] public BattleInfoUIBuffShelf buffShelf = null!;
    [Authored] public LossMark lossMark = null!;

    /// <summary>Sprites of the frame and of the health bar. Index 0 is for the player's units, index 1 for the enemies.</summary>
    [Authored] public Sprite[] frames = null!, fills = null!;
    [Authored] public Color[] stems = null!;

    bool isEmpty, showsDetails;
    Group group = null!;

    public Character? ownerCharacter { get; private set; }

    /// <summary>Distance by which this health bar has moved from its normal position so that it does not cover other bars, in canvas units.</summary>
    public Vector2 AvoidanceOffset { get; private set; }

    /// <summary>Height of the bar with all its icons at scale 1, in canvas units.</summary>
    public float FullHeight => BareHeight + (forecast.Object.ActiveSelf ? ForecastHeight : buffShelf is { Count: > 0, Object.ActiveSelf: true } ? StatesHeight : 0);

    /// <summary>True if the planned attack does damage to the unit, or if the unit may counter-attack or intercept the attacker.</summary>
    public bool IsInvolved => tactics.IsShown || lossMark.Object.ActiveSelf;

    /// <summary>
    /// Width of the icon beside the bar that shows the chance of a counter-attack, at scale 1, in canvas units; 0 while there is no such icon.
    /// </summary>
    public float AdditionalWidth => tactics.IsShown ? CounterAttackIconWidth : 0;

    /// <summary>Area on the canvas that the health bar covers, together with its icons.</summary>
    public Rect Area
    {
        get
        {
            var size = new Vector2(HpUI.Width, FullHeight) * Transform.LocalScale.X;
            return new Rect(Object.Rect.AnchoredPosition - new Vector2(size.X / 2, 0), size);
        }
    }

    /// <summary>Shows the health bar for a unit, with its current state.</summary>
    /// <param name="statesAPage">
    /// Maximum number of status effects that are shown at once. If there are more, the bar shows them in groups, one after the other.
    /// </param>
    public void Show(Character unit, int statesAPage)
    {
        (ownerCharacter, unit.Appearance.hpObject) = (unit, this);
        group = Object.GetOrAdd<Group>();
        var side = unit.Faction == Faction.Sabrel ? 0 : 1;
        (frameImage.Sprite, hpImage.Sprite, stem.Color) = (frames[side], fills[side], stems[side]);
        UpdateHpFillAmount(unit.HpProportion, 0);
        SetUnyong(unit.GetUnyoungValue(), 0);
        var pictures = GameManager.GetInstance()?.UISystem;
        elementsIcon.Sprite = pictures?.GetFiveElementSprite(unit.FiveElements);
        typeIcon.Sprite = pictures?.GetWeaponTypeSprite(unit.WeaponType);
        SetTacticsIcon(CounterAttackType.NotSet, 0);
        buffShelf.Init(statesAPage);
        SetBuffs();
    }

    /// <summary>Changes the displayed health.</summary>
    /// <param name="hpRate">Health as a fraction (0 to 1) of the maximum. At 0, the bar disappears after the change.</param>
    /// <param name="changeSpeed">Duration of the change, in seconds.</param>
    public void UpdateHpFillAmount(float hpRate, float changeSpeed)
    {
        isEmpty = false;
        hpImage.Fill(hpRate, changeSpeed)?.Then(() =>
        {
            isEmpty = hpRate <= 0;
            if (isEmpty) SetActive(false);
        });
    }

    public void SetUnyong(int unyongValue, float changeSpeed) => unyongImage.Fill(unyongValue * 0.01f, changeSpeed);

    /// <summary>Shows how likely the unit counter-attacks or intercepts the attacker. <see cref="CounterAttackType.NotSet"/> hides the icons.</summary>
    /// <param name="iPercent">Chance in percent. Below 1, the icon is shown without a number.</param>
    public void SetTacticsIcon(CounterAttackType counterAttackType, int iPercent) => tactics.Set(counterAttackType, iPercent);

    /// <summary>Selects which icons are shown at the health bar. Element and health are always visible.</summary>
    /// <param name="hasStates">True to show the temporary status effects.</param>
    /// <param name="isMore">
    /// True to show morale, weapon and all status effects. The battle shows them only for the unit under the pointer. For all units, they would cover the
    /// battlefield.
    /// </param>
    public void SelectIcons(bool hasStates, bool isMore)
    {
        unyongFrameImage.Object.ActiveSelf = unyongImage.Object.ActiveSelf = typeIcon.Object.ActiveSelf = isMore;
        buffShelf.Object.ActiveSelf = hasStates && !forecast.Object.ActiveSelf;
        if (this.showsDetails == isMore) return;
        this.showsDetails = isMore;
        SetBuffs();
    }

    /// <summary>
    /// Shows the icons of the unit's status effects. If several status effects have the same icon, it appears only once, with the longest remaining time.
    /// </summary>
    public void SetBuffs() => buffShelf.SetBuffs([.. ownerCharacter!.buffList.Where(buff => showsDetails || !buff.IsPermanent).GroupBy(static buff => buff.Preset.icon)
        .Select(static kind => kind.MaxBy(static buff => buff.UpdateTiming == BuffUpdateTiming.Forever ? int.MaxValue : buff.Duration)!)]);

    /// <summary>Shows how much damage the planned attack will do to this unit.</summary>
    public void SetForecast(Forecast expected)
    {
        lossMark.Show(ownerCharacter!, expected);
        (forecast.Value, forecast.Font, forecast.Object.ActiveSelf) = (expected.Text, expected.Font, expected.Damage > 0);
    }

    public void SetActive(bool isActive)
    {
        Object.ActiveSelf = isActive && !isEmpty;
        if (!Object.ActiveSelf) group.Alpha = 0;
    }

    /// <summary>Moves the health bar to its unit.</summary>
    /// <param name="position">Normal position of the bar on the canvas.</param>
    /// <param name="detour">Distance from the normal position by which the bar avoids other bars, in canvas units.</param>
    /// <param name="top">Position on the canvas above the unit's head. A line connects the bar with it.</param>
    public void SetPosition(Vector2 position, float scale, Vector2 detour, Vector2 top)
    {
        AvoidanceOffset = detour;
        Object.Rect.AnchoredPosition = position + detour;
        var tip = (top - position - detour) / scale - new Vector2(0, StemLength);
        tip.Y = MathF.Min(tip.Y, -StemLength);
        var offset = new Vector2(Math.Clamp(tip.X, -StemReach, StemReach), 1) - tip;
        (stem.Rect.AnchoredPosition, stem.Rect.Height) = (tip, offset.Length());
        stem.Transform.LocalRotation = Angles.RotationBetween(Vector3.UnitY, new Vector3(offset, 0));
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    /// <summary>Sets the opacity of the bar, as a fraction (0 to 1). The opacity only grows slowly, so that a new bar fades in.</summary>
    public void SetAlpha(float alpha) => group.Alpha = MathF.Min(alpha, group.Alpha + FadeSpeed * Clock.UnscaledDelta);

    /// <summary>Sets the colour of the morale bar for the given morale (0 to 100).</summary>
    public void ChangeUnyongColor(int unyong)
    {
        (unyongImage.Color, unyongFrameImage.Color) = (Of(moraleColors), Of(moraleFrameColors));

        Color Of(Color[] steps) => unyong > 50 ? Color.Mix(steps[1], steps[2], (unyong - 50) / 50f) : Color.Mix(steps[0], steps[1], unyong / 50f);
    }

    /// <summary>Lets the morale bar blink if it is full.</summary>
    public void CheckUnyongBlink(int unyong)
    {
        Tweens.Stop(unyongImage);
        unyongImage.Alpha = 1;
        if (unyong == 100) unyongImage.FadeTo(BlinkOpacity, BlinkSeconds).With(Ease.Linear).Repeat(backAndForth: true);
    }

    public void Delete()
    {
        buffShelf.ClearBuffIcons();
        Tweens.Stop(unyongImage);
        Object.Destroy();
    }
}
