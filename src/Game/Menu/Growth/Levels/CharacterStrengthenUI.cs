/*
 * Lets the player choose experience items, previews the resulting level and cost, and sends the
 * choice to the server. Refresh builds a LevelPlan from the unit, the inventory and the coins; the
 * rows change that plan through their callback, and ShowPlan redraws the tab from it. Strengthen
 * sends the plan, then shows it again after a failure, fills the bar if the level is unchanged, or
 * plays the level-up ceremony. ItemIDs, rows and the plan's arrays share one index, the kind of
 * item.
 */
namespace Kelto.MainScene;

/// <summary>Tab in which the player spends experience items on a unit. It shows the current and new stats.</summary>
public sealed class CharacterStrengthenUI : UnitPage
{
    static readonly int[] ItemIDs = [8007, 8008, 8009];
    static readonly Color same = new(0.74f, 0.75f, 0.73f), gained = new(1, 0.8f, 0.4f), missing = new(1, 0.3f, 0.3f);

    /// <summary>
    /// With six stats, the last line is complete after 0.06 × 5 + 0.3 = 0.6 seconds; the rest of
    /// the 3 seconds leaves the comparison on screen.
    /// </summary>
    const float SecondsBetweenLines = 0.06f, CountSeconds = 0.3f, GainSeconds = 3, ClimbSeconds = 0.5f;
    const int Critical = 3;

    [Authored] public Text[] names = null!, currentStats = null!, newStats = null!;

    /// <summary>Texts that show how much each stat increases with the selected items.</summary>
    [Authored] public Text[] gains = null!;
    [Authored] public Text currentLevel = null!, newLevel = null!, m_statusExp = null!, m_Gold1 = null!, coinCost = null!, m_Gold2 = null!;
    [Authored] public Image m_statusExpBarFill = null!;
    [Authored] public ExpItemRow[] rows = null!;
    [Authored] public Button confirmButton = null!;

    LevelPlan plan = null!;
    bool isSending;

    static int Coins => Tools.GetCurrencyCount(Currency.Coin);

    protected override void OnCreated()
    {
        SystemText[] texts = [SystemText.Hp, SystemText.Attack, SystemText.Defence, SystemText.Critical, SystemText.AtkDistance, SystemText.Weight];
        foreach (var (label, text) in names.Zip(texts)) label.Value = Tools.GetSystemText(text);
        foreach (var (kind, row) in rows.Index()) row.Initialize(ItemIDs[kind], count =>
        {
            plan.Use(kind, count);
            ShowPlan();
        });
        confirmButton.Clicked = () => Strengthen().Forget();
    }

    /// <summary>
    /// Starts a new plan with nothing selected, so an earlier selection is lost. Without a unit,
    /// the old plan stays.
    /// </summary>
    protected override void Refresh()
    {
        if (Unit.sabrel is not { } unit) return;
        var (curve, items) = (Unit.sbPreset.expType, ItemIDs.Select(static id => ItemsPreset.Instance.DictID[id]).ToArray());
        plan = new LevelPlan(unit.Level, unit.MaxLevel, unit.Exp, level => ExpTypePreset.Instance.GetTotalExp(curve, level),
            Array.ConvertAll(items, static item => (item.quantity, item.cost)), Array.ConvertAll(ItemIDs, User.ItemNetwork.GetItemQuantity), Coins);
        ShowPlan();
    }

    void ShowPlan()
    {
        // Stop the animation of the previous upgrade, because the player could mistake its numbers for the result of the next one.
        Tweens.Stop(this);
        Tweens.Stop(m_statusExpBarFill);
        var (level, max) = (plan.Level, Unit.sabrel!.MaxLevel);
        ShowStats(plan.OldLevel, level);
        var need = ExpTypePreset.Instance.GetNeedExp(Unit.sbPreset.expType, level);
        (m_statusExp.Value, m_statusExpBarFill.FillAmount) = level == max ? ("最高等級", 1) : ($"{plan.ExpInLevel} / {need}", (float)plan.ExpInLevel / need);
        (m_Gold1.Value, m_Gold2.Value) = (FormatCoins(Coins), FormatCoins(plan.CoinsLeft));
        coinCost.Value = $"－{plan.Cost} →";
        coinCost.Object.ActiveSelf = m_Gold2.Object.ActiveSelf = plan.CoinsLeft != Coins;
        m_Gold2.Color = plan.CoinsLeft < 0 ? missing : Color.White;
        // The maximum of one kind depends on what is selected of the others, because all of them
        // count towards the maximum level. A change in one row therefore needs all rows redrawn.
        foreach (var (kind, row) in rows.Index()) row.Show(plan.Owned[kind], plan.Used[kind], plan.GetMaxCount(kind));
        confirmButton.Interactable = plan.CanSend && !isSending;
    }

    /// <summary>Shows the stats at two levels side by side.</summary>
    /// <param name="seconds">Time since the new values started to count up, in seconds. The default value shows the final numbers.</param>
    void ShowStats(int from, int to, float seconds = GainSeconds)
    {
        var max = Unit.sabrel!.MaxLevel;
        (currentLevel.Value, newLevel.Value) = ($"{from}/{max}", $"{to}/{max}");
        newLevel.Color = to > from ? gained : same;
        for (var index = 0; index < currentStats.Length; index++)
        {
            // Each line starts 0.06 seconds after the one above. For index 2 at 0.27 seconds, the
            // fraction is about (0.27 − 0.12) / 0.3 = 0.5, so a rise from 100 to 140 shows about
            // 120.
            var (old, newValue, fraction) = (GetStat(index, from), GetStat(index, to), Math.Clamp((seconds - SecondsBetweenLines * index) / CountSeconds, 0, 1));
            (currentStats[index].Value, newStats[index].Value) = (FormatStat(index, old), FormatStat(index, old + (int)((newValue - old) * fraction)));
            newStats[index].Color = old == newValue ? same : gained;
            (gains[index].Value, gains[index].Alpha) = (old == newValue ? "" : "↑" + FormatStat(index, newValue - old), fraction);
        }
    }

    /// <summary>Calculates a basic stat of the unit at a level.</summary>
    int GetStat(int attribute, int level)
    {
        // Stats from index 4 on ignore the level, so they are never coloured as gained and do not
        // appear in the ceremony.
        var row = Unit.sbPreset;
        return attribute switch
        {
            0 => Tools.ComputeLeveledAttribute(row.hp, level),
            1 => Tools.ComputeLeveledAttribute(row.atk, level),
            2 => Tools.ComputeLeveledAttribute(row.def, level),
            Critical => Tools.ComputeLeveledAttribute(row.cri, level),
            4 => (int)row.rng,
            _ => row.weight,
        };
    }

    /// <summary>Formats an amount of coins: in millions (M) from 100,000,000, in thousands (K) from 1,000,000, and exactly below that.</summary>
    static string FormatCoins(int coins) => Math.Abs(coins) switch { >= 100_000_000 => $"{coins / 1_000_000}M", >= 1_000_000 => $"{coins / 1_000}K", _ => $"{coins}" };

    static string FormatStat(int attribute, int value) => attribute == Critical ? Tools.ReplaceCritcalNumbersWithPercentage($"{value}") : $"{value}";

    async Task Strengthen()
    {
        if (!plan.CanSend || isSending) return;
        // Captured before the await, because a Refresh in the meantime replaces the plan, and the
        // bar needs its old ratio as the start of its climb.
        var (unit, sent, filled) = (Unit.sabrel!, plan, Unit.expRatio);
        isSending = true;
        confirmButton.Interactable = false;
        var items = ItemIDs.Zip(sent.Used).Where(static kind => kind.Second > 0).ToDictionary(static kind => kind.First, static kind => kind.Second);
        var reply = await LoadUI.Cover(() => User.SabrelNetwork.StrengthenSBAttr(new SabrelStrengthenRequest { SBID = unit.ID, UseItems = items }));
        // Reset before ShowPlan, which enables the button only if nothing is being sent.
        isSending = false;
        if (IsDestroyed) return;
        if (reply is null) ShowPlan();
        else if (sent.Level == sent.OldLevel) ShowExpGain(filled);
        else PlayLevelUp(sent);
    }

    /// <summary>Fills the experience bar after an upgrade that was too small for a new level.</summary>
    void ShowExpGain(float filled)
    {
        // The refresh comes first, so that the bar's new value can be read; the bar then goes back
        // to the old ratio and climbs from there. A ShowPlan after the tween has started would
        // stop it.
        Page.Refresh();
        AudioController.Instance?.PlaySE("writing_runs");
        var newValue = m_statusExpBarFill.FillAmount;
        m_statusExpBarFill.FillAmount = filled;
        m_statusExpBarFill.FillTo(newValue, ClimbSeconds).With(Ease.OutCubic);
    }

    void PlayLevelUp(LevelPlan result)
    {
        Page.PlayVoice_Strengthen();
        var (from, until, ceremony) = (result.OldLevel, result.Level, View.levelCeremony);
        // Only stats with a positive gain are listed. The names and FormatGains both follow this
        // order, so the lines of the two texts match.
        int[] gaining = [.. Enumerable.Range(0, names.Length).Where(attribute => Gain(attribute) > 0)];
        ceremony.Play([$"{from}", $"等級 {from} → {until}", string.Join('\n', gaining.Select(attribute => names[attribute].Value)), FormatGains(0)],
            [.. rows.Select(static row => row.m_expItem.m_icon.Sprite)],
            [.. rows.Zip(result.Used).Select(static kind => kind.Second > 0 ? GrowthCeremony.GetCenter(kind.First.m_expItem) : (Vector3?)null)], () =>
            {
                // The refresh must come before the tween, because ShowPlan stops the tweens of
                // this object. The final Refresh replaces the comparison with an empty plan.
                Page.Refresh();
                Tweens.Value(0, GainSeconds, GainSeconds, seconds => ShowStats(from, until, seconds)).With(Ease.Linear).For(this).Then(Refresh);
            });
        CountUp(ceremony.texts[0], "rise", ClimbSeconds, age => $"{from + (int)((until - from) * age / ClimbSeconds)}");
        // Each gained stat gets 0.3 seconds in turn. At 0.45 seconds the first line is complete
        // and the second is at 0.45 / 0.3 − 1 = 0.5, so a gain of 24 reads about +12.
        CountUp(ceremony.texts[^1], "count", CountSeconds * gaining.Length, FormatGains);

        // The count waits for the marker's time in the ceremony clip. The clip must contain the
        // marker, because Value throws on null.
        void CountUp(Text text, string marker, float seconds, Func<float, string> write)
            => Tweens.Value(0, seconds, seconds, age => text.Value = write(age)).With(Ease.Linear).After(ceremony.clip.GetMarkerTime(marker)!.Value).For(text);

        int Gain(int attribute) => GetStat(attribute, until) - GetStat(attribute, from);

        // Returns one line for each raised stat, for example "+12". The lines count up one after the other.
        string FormatGains(float age)
            => string.Join('\n', gaining.Select((attribute, row) => $"+{FormatStat(attribute, (int)(Gain(attribute) * Math.Clamp(age / CountSeconds - row, 0, 1)))}"));
    }
}
