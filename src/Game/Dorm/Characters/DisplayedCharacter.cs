namespace Kelto.DormScene;

/// <summary>Somebody in the list of rooms: the way she stands tells how rested she is.</summary>
public sealed class DisplayedCharacter : Component
{
    /// <summary>She herself, among all units of the player.</summary>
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
