namespace Kelto;

/// <summary>A day in the login calendar, with its reward.</summary>
public sealed class LoginBonusItemUI : Component
{
    const int MoonCycleDays = 30;
    const float StampSeconds = 0.8f, OldStampSize = 0.7f, TakenAlpha = 0.45f, StampAngle = 13;

    [Authored] public Text m_index = null!;
    [Authored] public Image moon = null!;

    /// <summary>Moon phases, from the new moon to the full moon and back. Each day of the month shows one of them.</summary>
    [Authored] public Sprite[] moons = null!;
    [Authored] public IconUI m_icon = null!;

    /// <summary>Visible if players with a monthly card receive this reward twice.</summary>
    [Authored] public SceneObject m_extraTag = null!;
    [Authored] public SceneObject m_taken = null!, m_flower = null!, m_lightSlider = null!;
    [Authored] public RectTransform m_takenRect = null!;
    [Authored] public Color ink, quietInk;

    /// <param name="number">Day of the month, beginning with 1.</param>
    public void SetInfo(int number, LoginBonusPurchaseInfo day)
    {
        m_index.Value = $"{number}";
        moon.Sprite = moons[(int)MathF.Round((number - 1f) * moons.Length / MoonCycleDays) % moons.Length];
        m_extraTag.ActiveSelf = day.subscriptionExtra;
        m_icon.SetInfo(day.rarityBg, day.icon, $"{day.quantity}", _ => Dialogs.itemInfoBoxUIControl
            .ShowInfoBox(day.name, day.tip, day.quantity, day.rarityBg, day.icon, ItemInfoBoxUI.InfoBoxMode.OnlyInfo));
        m_takenRect.LocalAngles = new Vector3(0, 0, number % 2 == 0 ? -StampAngle : StampAngle);
    }

    public void SetIconState(BonusState i_bonusState, bool isLastAvailable)
    {
        m_taken.ActiveSelf = i_bonusState == BonusState.Taken;
        m_flower.ActiveSelf = i_bonusState == BonusState.Available;
        m_lightSlider.ActiveSelf = i_bonusState == BonusState.Available && isLastAvailable;
        m_takenRect.LocalScale = new Vector3(OldStampSize);
        m_icon.m_rarityBg.Color = m_icon.m_icon.Color = Color.White with { A = i_bonusState == BonusState.Taken ? TakenAlpha : 1 };
        m_index.Color = i_bonusState == BonusState.NotAvailable ? quietInk : ink;
    }

    /// <summary>Plays the animation that marks the day as claimed: a cat's paw stamps it.</summary>
    /// <param name="DoneAction">Runs when the stamp hits the day; null for no action.</param>
    /// <param name="delay">Time before the animation starts, in seconds.</param>
    public void DoAnimation(Action? DoneAction, float delay = 0)
    {
        m_taken.ActiveSelf = true;
        m_takenRect.LocalScale = Vector3.Zero;
        m_takenRect.ScaleTo(1, StampSeconds).With(Ease.InQuint).After(delay).Then(() =>
        {
            AudioController.Instance?.PlaySE("pat").Forget();
            DoneAction?.Invoke();
        });
    }

    /// <summary>Skips to the end of the animation.</summary>
    public void EndAnimation() => Tweens.Complete(m_takenRect);
}
