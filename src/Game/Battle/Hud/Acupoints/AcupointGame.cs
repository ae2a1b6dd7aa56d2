using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The acupoint minigame: the player taps points on the target before the time is over. Each point that is hit increases the damage of the attack.
/// </summary>
public sealed class AcupointGame : Component
{
    const float BarSeconds = 0.12f, IntroSeconds = 0.9f, LeadSeconds = 0.6f, EndSeconds = 0.7f, DelayPerPoint = 0.04f;
    const float TrembleDistance = 6, HitSeconds = 0.3f;

    /// <summary>Maximum number of points on the target that a game leaves out at random. The more points the player must hit, the fewer are left out.</summary>
    const int MaxRemovedPoints = 7;

    /// <summary>Number of points that the player must hit to win the minigame.</summary>
    [Authored] public int ClickCount { get; set; } = 5;

    [Authored] public AcupointMark[] points = null!;
    [Authored] public RectTransform top = null!, bottom = null!, attackerCard = null!, victim = null!;
    [Authored] public Image attackerGround = null!, attackerPicture = null!, victimPicture = null!, time = null!, glow = null!;
    [Authored] public Text count = null!, word = null!;

    readonly List<AcupointMark> activePoints = [];

    public int ClickedCount { get; private set; }

    /// <summary>Plays the minigame. The routine ends when the player has hit enough points, or when the time is over.</summary>
    /// <param name="seconds">Time in which the player can tap the points.</param>
    /// <param name="removedPoints">Number of points that are left out, in addition to those that every game leaves out at random.</param>
    public IEnumerator Play(AssetInfo? attacker, AssetInfo? target, float seconds, int removedPoints)
    {
        ClickedCount = 0;
        ShowCount();
        attackerGround.Sprite = attacker?.fiveElementsBGImage;
        attackerPicture.Sprite = attacker?.battleBImageRight ?? attacker?.battleBImage;
        victimPicture.Sprite = target?.battleBImage;
        (victimPicture.Alpha, glow.Alpha, time.FillAmount, word.Value) = (1, 0, 1, "");
        victim.AnchoredPosition = Vector2.Zero;
        foreach (var point in points) point.Object.ActiveSelf = false;

        Close(top, 1);
        Close(bottom, -1);
        // The card is as wide as the screen.
        var outsidePosition = new Vector2(-attackerCard.Width, 0);
        attackerCard.AnchoredPosition = outsidePosition;
        attackerCard.SlideTo(Vector2.Zero, BarSeconds * 2).With(Ease.OutCubic).After(BarSeconds);
        yield return Wait.Seconds(IntroSeconds);
        attackerCard.SlideTo(-outsidePosition, BarSeconds * 2).With(Ease.InCubic);

        SelectPoints(removedPoints);
        yield return Wait.Seconds(LeadSeconds);
        foreach (var point in activePoints) point.Open(OnHit);
        for (var left = seconds; left > 0 && ClickedCount < ClickCount; left -= Clock.Delta)
        {
            time.FillAmount = left / seconds;
            foreach (var point in activePoints) point.Close(left / seconds);
            // Let the target tremble in the second half of the time.
            if (left < seconds / 2) victim.AnchoredPosition = GetTremble();
            yield return null;
        }
        victim.AnchoredPosition = Vector2.Zero;
        foreach (var point in activePoints) point.button.Interactable = false;
        if (ClickedCount >= ClickCount) Succeed();
        else Fail();
        yield return Wait.Seconds(EndSeconds);
    }

    /// <summary>Moves a black bar in from the upper or lower edge of the screen, like the bars of a film.</summary>
    /// <param name="side">1 for the upper edge, -1 for the lower edge.</param>
    static void Close(RectTransform bar, int side)
    {
        bar.AnchoredPosition = new Vector2(0, side * bar.Height);
        bar.SlideTo(Vector2.Zero, BarSeconds);
    }

    static Vector2 GetTremble() => new Vector2(Chance.Between(-0.5f, 0.5f), Chance.Between(-0.5f, 0.5f)) * TrembleDistance;

    void SelectPoints(int removedPoints)
    {
        activePoints.Clear();
        activePoints.AddRange(points);
        for (var missing = Math.Clamp(removedPoints + MaxRemovedPoints - ClickCount, 1, MaxRemovedPoints); missing > 0; missing--)
            activePoints.RemoveAt(Chance.Between(0, activePoints.Count));
        foreach (var (i, point) in activePoints.Index()) point.Enter(i * DelayPerPoint);
    }

    void OnHit()
    {
        ClickedCount++;
        ShowCount();
        AudioController.Instance?.PlaySE(BattleManager.GetInstance()?.battleAudioConfig.AcupointOnHitSE, null);
        Tweens.Stop(glow);
        glow.Alpha = (float)ClickedCount / ClickCount;
        Tweens.Value(TrembleDistance * 2, 0, HitSeconds, far => victim.AnchoredPosition = GetTremble() * far / TrembleDistance).For(victim);
    }

    void ShowCount() => count.Value = $"{ClickedCount} / {ClickCount}";

    void Succeed()
    {
        AudioController.Instance?.PlaySE("acupoint_open").Forget();
        foreach (var point in activePoints) point.Splash();
        word.Value = "穴道盡封";
        victimPicture.FadeTo(0.3f, EndSeconds);
    }

    void Fail()
    {
        foreach (var point in activePoints) point.Object.ActiveSelf = false;
        word.Value = "時間到";
        glow.FadeTo(0, EndSeconds / 2);
    }
}
