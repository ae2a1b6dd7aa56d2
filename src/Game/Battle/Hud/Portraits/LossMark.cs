namespace Kelto.BattleScene;

/// <summary>Blinking part of a health bar. It shows how much health the planned attack will take.</summary>
public sealed class LossMark : Component
{
    const float BlinkSeconds = 0.6f, MinOpacity = 0.45f;

    [Authored] public Image image = null!;

    /// <summary>Shows how much health the unit will lose. Hides the mark if there is no damage.</summary>
    public void Show(Character unit, Forecast expected)
    {
        Hide();
        if (expected.Damage <= 0) return;
        var (hp, loss) = (unit.HpProportion, (float)expected.Damage / unit.GetMaxHp());
        image.Rect.AnchorMin = new Vector2(Math.Max(0, hp - loss), 0);
        image.Rect.AnchorMax = new Vector2(hp, 1);
        Object.ActiveSelf = true;
        image.Alpha = 1;
        image.FadeTo(MinOpacity, BlinkSeconds).Repeat(backAndForth: true);
    }

    public void Hide()
    {
        Tweens.Stop(image);
        Object.ActiveSelf = false;
    }
}
