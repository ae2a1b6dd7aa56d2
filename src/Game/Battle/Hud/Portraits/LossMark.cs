namespace Kelto.BattleScene;

/// <summary>Marks on a bar what a blow would take.</summary>
public sealed class LossMark : Component
{
    const float BlinkSeconds = 0.6f, Pale = 0.45f;

    [Authored] public Image image = null!;

    /// <param name="hp">How full the bar is.</param>
    public void Show(float hp, float loss)
    {
        Hide();
        if (loss <= 0) return;
        image.Rect.AnchorMin = new Vector2(Math.Max(0, hp - loss), 0);
        image.Rect.AnchorMax = new Vector2(hp, 1);
        Object.ActiveSelf = true;
        image.Alpha = 1;
        image.FadeTo(Pale, BlinkSeconds).Repeat(backAndForth: true);
    }

    public void Hide()
    {
        Tweens.Stop(image);
        Object.ActiveSelf = false;
    }
}
