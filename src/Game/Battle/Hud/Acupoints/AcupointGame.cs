using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The target before the player, with points on her. The attacker looks in, the points come, and the player strikes them before the time
/// has run out.
/// </summary>
public sealed class AcupointGame : Component
{
    const float BarSeconds = 0.12f, IntroSeconds = 0.9f, LeadSeconds = 0.6f, EndSeconds = 0.7f, Apart = 0.04f;
    const float Trembling = 6, HitSeconds = 0.3f;

    /// <summary>How many more points than needed are shown, and how many of all of them may be missing.</summary>
    const int Spare = 7;

    static readonly Vector2 aside = new(-2100, 0);

    /// <summary>How many have to be struck.</summary>
    [Authored] public int ClickCount { get; set; } = 5;

    [Authored] public AcupointMark[] points = null!;
    [Authored] public RectTransform top = null!, bottom = null!, attackerCard = null!, victim = null!;
    [Authored] public Image attackerGround = null!, attackerPicture = null!, victimPicture = null!, time = null!, glow = null!;
    [Authored] public Text count = null!, word = null!;

    readonly List<AcupointMark> inPlay = [];

    public int ClickedCount { get; private set; }

    /// <param name="fewer">How many points are missing beside those that always are.</param>
    public IEnumerator Play(AssetInfo? attacker, AssetInfo? target, float seconds, int fewer)
    {
        ClickedCount = 0;
        ShowCount();
        (attackerGround.Sprite, attackerPicture.Sprite, victimPicture.Sprite) = (attacker?.fiveElementsBGImage, attacker?.battleBImageRight ?? attacker?.battleBImage, target?.battleBImage);
        (victimPicture.Alpha, glow.Alpha, time.FillAmount, word.Value) = (1, 0, 1, "");
        victim.AnchoredPosition = Vector2.Zero;
        foreach (var point in points) point.Object.ActiveSelf = false;

        Close(top, 1);
        Close(bottom, -1);
        attackerCard.AnchoredPosition = aside;
        attackerCard.SlideTo(Vector2.Zero, BarSeconds * 2).With(Ease.OutCubic).After(BarSeconds);
        yield return Wait.Seconds(IntroSeconds);
        attackerCard.SlideTo(-aside, BarSeconds * 2).With(Ease.InCubic);

        Deal(fewer);
        yield return Wait.Seconds(LeadSeconds);
        foreach (var point in inPlay) point.Open(OnStruck);
        for (var left = seconds; left > 0 && ClickedCount < ClickCount; left -= Clock.Delta)
        {
            time.FillAmount = left / seconds;
            foreach (var point in inPlay) point.Close(left / seconds);
            // The nearer the end, the less she can hold still.
            if (left < seconds / 2) victim.AnchoredPosition = Tremble();
            yield return null;
        }
        victim.AnchoredPosition = Vector2.Zero;
        foreach (var point in inPlay) point.button.Interactable = false;
        if (ClickedCount >= ClickCount) Succeed();
        else Fail();
        yield return Wait.Seconds(EndSeconds);
    }

    /// <summary>The bars come in from beyond the edge.</summary>
    static void Close(RectTransform bar, int side)
    {
        bar.AnchoredPosition = new Vector2(0, side * bar.Height);
        bar.SlideTo(Vector2.Zero, BarSeconds);
    }

    static Vector2 Tremble() => new Vector2(Chance.Between(-0.5f, 0.5f), Chance.Between(-0.5f, 0.5f)) * Trembling;

    void Deal(int fewer)
    {
        inPlay.Clear();
        inPlay.AddRange(points);
        for (var missing = Math.Clamp(fewer + Spare - ClickCount, 1, Spare); missing > 0; missing--)
            inPlay.RemoveAt(Chance.Between(0, inPlay.Count));
        foreach (var (i, point) in inPlay.Index()) point.Enter(i * Apart);
    }

    void OnStruck()
    {
        ClickedCount++;
        ShowCount();
        AudioController.Instance?.PlaySE(BattleManager.GetInstance()?.battleAudioConfig.AcupointOnHitSE, null);
        Tweens.Stop(glow);
        glow.Alpha = (float)ClickedCount / ClickCount;
        Tweens.Value(Trembling * 2, 0, HitSeconds, far => victim.AnchoredPosition = Tremble() * far / Trembling).For(victim);
    }

    void ShowCount() => count.Value = $"{ClickedCount} / {ClickCount}";

    void Succeed()
    {
        AudioController.Instance?.PlaySE("acupoint_open").Forget();
        foreach (var point in inPlay) point.Splash();
        word.Value = "穴道盡封";
        victimPicture.FadeTo(0.3f, EndSeconds);
    }

    void Fail()
    {
        foreach (var point in inPlay) point.Object.ActiveSelf = false;
        word.Value = "時間到";
        glow.FadeTo(0, EndSeconds / 2);
    }
}
