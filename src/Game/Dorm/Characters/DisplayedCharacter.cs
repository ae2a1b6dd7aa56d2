namespace Kelto.DormScene;

/// <summary>A resident in the screen that lists all rooms. Its pose shows how tired it is.</summary>
public sealed class DisplayedCharacter : Component
{
    /// <summary>ID of this unit in the player's account.</summary>
    public long CharacterFlowID { get; set; }

    public static string GetFatigueAnimationName(int fatigue) => FatiguePreset.Instance.GetFatigureType(fatigue) switch
    {
        "RangeGood" => "Energy02",
        "RangeFatigue" => "Energy03",
        "RangeOverwork" or "RangeDying" => "Energy04",
        _ => "Energy01",
    };

    public void PlayFatigueAnimation()
    {
        var fatigue = User.SabrelNetwork.SabrelDict.GetValueOrDefault(CharacterFlowID)?.Fatigue ?? 0;
        Object.GetBelow<Animator>()!.Play(GetFatigueAnimationName(fatigue), Chance.Between(0f, 1f));
    }

    protected override void OnEnabled() => PlayFatigueAnimation();
}
