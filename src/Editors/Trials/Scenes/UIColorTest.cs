/*
 * Rewrites the sizes and colours of four bars on every update from plain fields, so a value edited
 * in the rows on the panel shows on the next update. The rows edit this component itself by field
 * name. Boss and ordinary bars share the same colour steps, but have their own widths, and only
 * the ordinary one colours its frame.
 */
namespace Kelto.Editors;

/// <summary>A test panel for the length and colours of the health and morale bars.</summary>
public sealed class UIColorTest : Component
{
    const float BossHpHeight = 25, HpHeight = 10;

    /// <summary>
    /// The names must match the fields below exactly, because the rows are given only these strings
    /// and the component.
    /// </summary>
    static readonly MemberField[] fields =
    [
        new("bossHPWidth", "首領血量") { Max = 1 }, new("bossHPScale", "首領條寬") { Max = 2 }, new("bossUnyoungValue", "首領昂揚") { Max = 100 },
        new("HPWidth", "血量") { Max = 1 }, new("HPScale", "條寬") { Max = 2 }, new("unyoungValue", "昂揚") { Max = 100 },
        new("unyongColor_0", "昂揚 0"), new("unyongColor_50", "昂揚 50"), new("unyongColor_100", "昂揚 100"), new("frameColor_0", "外框 0"), new("frameColor_100", "外框 100"),
    ];

    [Authored] public float bossHPWidth = 1, bossHPScale = 1, HPWidth = 1, HPScale = 1;
    [Authored] public int bossUnyoungValue = 50, unyoungValue = 50;
    [Authored] public float bossHpMaxWidth = 870, bossUnyongMaxWidth = 266.2f, hpMaxWidth = 140, unyongMaxWidth = 103;
    [Authored] public Color unyongColor_0 = Color.Parse("#9b30ff"), unyongColor_50 = Color.Parse("#9860e1"), unyongColor_100 = Color.Parse("#a2b5cd");
    [Authored] public Color frameColor_0 = Color.Parse("#412861"), frameColor_100 = Color.Parse("#243549");

    [Authored] public RectTransform bossHpBarRect = null!, bossUnyoungBarRect = null!, hpBarRect = null!, unyoungBarRect = null!;
    [Authored] public Image bossUnyoungBar = null!, unyoungFrame = null!, unyoungBar = null!;
    [Authored] public MemberRows rows = null!;

    public void SetUnyong(int value)
    {
        // The width follows the value without a limit, while the colours stop at 0 and 100: 50
        // gives 51.5 of 103, and 120 gives 123.6 in the colour of 100.
        unyoungBarRect.Size = unyoungBarRect.Size with { X = value * 0.01f * unyongMaxWidth };
        unyoungBar.Color = ColorOf(value);
        unyoungFrame.Color = Color.Mix(frameColor_0, frameColor_100, Math.Clamp(value * 0.01f, 0, 1));
    }

    public void SetBossUnyong(int value)
    {
        bossUnyoungBarRect.Size = bossUnyoungBarRect.Size with { X = value * 0.01f * bossUnyongMaxWidth };
        bossUnyoungBar.Color = ColorOf(value);
    }

    protected override void OnStarted() => rows.Show(this, fields[0], fields[1..]);

    protected override void OnUpdate()
    {
        SetUnyong(unyoungValue);
        SetBossUnyong(bossUnyoungValue);
        (bossHpBarRect.Size, bossHpBarRect.LocalScale) = (new Vector2(bossHPWidth * bossHpMaxWidth, BossHpHeight), new Vector3(bossHPScale, 1, 1));
        (hpBarRect.Size, hpBarRect.LocalScale) = (new Vector2(HPWidth * hpMaxWidth, HpHeight), new Vector3(HPScale, 1, 1));
    }

    /// <summary>
    /// Two blends meet at 50, where both give the middle colour: 25 lies halfway between the first
    /// two colours, 75 halfway between the last two.
    /// </summary>
    Color ColorOf(int value) => value <= 50
        ? Color.Mix(unyongColor_0, unyongColor_50, Math.Clamp(value / 50f, 0, 1))
        : Color.Mix(unyongColor_50, unyongColor_100, Math.Clamp((value - 50) / 50f, 0, 1));
}
