namespace Kelto.MainScene;

/// <summary>A member of the team with what some runs have made of her.</summary>
public sealed class QuickGain : Component
{
    const float MostFavorability = 100;

    [Authored] public CharacterSlot card = null!;
    [Authored] public SceneObject levelUp = null!, values = null!;
    [Authored] public Image expFill = null!, favorFill = null!;
    [Authored] public Text expText = null!, favorText = null!, fatigueText = null!;

    /// <summary>How a member was before.</summary>
    public static Before? Note(long id) => UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict.GetValueOrDefault(id) is { } unit
        ? new Before(id, unit.Level, unit.Exp, unit.Favorability, unit.Fatigue) : null;

    /// <param name="before">Null for an empty place.</param>
    public void Show(Before? before, float seconds)
    {
        levelUp.ActiveSelf = false;
        var unit = before is null ? null : UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict.GetValueOrDefault(before.ID);
        values.ActiveSelf = unit is not null;
        card.Init(unit).Forget();
        card.SetUseState(null);
        if (before is null || unit is null || SabrelPreset.Instance.Find(unit.PresetID) is not { } row) return;

        var (from, to) = (Total(before.Level) + before.Exp, Total(unit.Level) + unit.Exp);
        expText.Value = $"+{to - from}";
        favorText.Value = $"+{unit.Favorability - before.Favorability:0.#}";
        fatigueText.Value = $"疲勞+{Math.Max(0, unit.Fatigue - before.Fatigue)}";
        var (level, fatigue) = (before.Level, unit.Fatigue);
        card.SetLevel(level);
        Tweens.Value(0, 1, seconds, Advance).For(this);

        void Advance(float share)
        {
            var exp = from + (to - from) * (double)share;
            while (level < unit.Level && (exp >= Total(level + 1) || share >= 1)) card.SetLevel(++level);
            levelUp.ActiveSelf = level > before.Level;
            expFill.FillAmount = (float)(exp - Total(level)) / ExpTypePreset.Instance.GetNeedExp(row.expType, level);
            favorFill.FillAmount = (before.Favorability + (unit.Favorability - before.Favorability) * share) / MostFavorability;
            card.SetFatigueValue((int)(before.Fatigue + (fatigue - before.Fatigue) * share));
        }

        long Total(int at) => ExpTypePreset.Instance.GetTotalExp(row.expType, at);
    }

    public sealed record Before(long ID, int Level, uint Exp, float Favorability, int Fatigue);
}
