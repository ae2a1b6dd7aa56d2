namespace Kelto;

/// <summary>A message of one line that disappears after a short time.</summary>
[Preload(MessengerIcon)]
public sealed class SystemRemindUI : Component
{
    const float FadeSeconds = 0.5f, SecondsForLetter = 0.08f;
    const float HurriedSeconds = 0.15f;
    const int ShortText = 8;
    const string MessengerIcon = "ye-su_icon";

    [Authored] public Text text = null!;

    /// <summary>
    /// Icon of the companion who brings the message; null for messages without one. It is not part of the template, because the title loads this template long
    /// before the icon exists at the first start.
    /// </summary>
    [Authored] public Image? messenger;

    Group canvasGroup => field ??= Get<Group>()!;

    public void Open(string str)
    {
        text.Value = str;
        if (messenger.Exists()) messenger.Sprite = GameManager.GetInstance()?.UISystem.GetCommonSprite(MessengerIcon);
        Object.ActiveSelf = true;
        Tweens.Stop(canvasGroup);
        canvasGroup.Alpha = 0;
        // A text of more than 8 characters stays visible for a longer time. A shorter one can be read while it fades in and out.
        var reading = Math.Max(0, str.Length - ShortText) * SecondsForLetter;
        canvasGroup.FadeTo(1, FadeSeconds).With(Ease.OutQuint).Then(() => canvasGroup.FadeTo(0, FadeSeconds).With(Ease.InQuint).After(reading));
    }

    public void Close()
    {
        Tweens.Stop(canvasGroup);
        canvasGroup.FadeTo(0, HurriedSeconds);
    }
}
