using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Shows two teams that have won this stage: the weakest one and the latest one.</summary>
public sealed class StageTeamLogUI : Component
{
    [Authored] public Button closeButton = null!;
    [Authored] public CharacterSlot[] BestSlot = null!, LastSlot = null!;
    [Authored] public Text TextBestCombatValue = null!, TextBestFatiqueValue = null!, TextLastCombatValue = null!, TextLastFatiqueValue = null!;

    public void OpenStageTeamLog(StageTeamLog log)
    {
        closeButton.Clicked = () => Object.ActiveSelf = false;
        Fill(BestSlot, [log.BestID1, log.BestID2, log.BestID3, log.BestID4, log.BestID5]);
        Fill(LastSlot, [log.LastID1, log.LastID2, log.LastID3, log.LastID4, log.LastID5]);
        (TextBestCombatValue.Value, TextBestFatiqueValue.Value) = ($"{log.BestPower}", $"+{log.BestFatigue}");
        (TextLastCombatValue.Value, TextLastFatiqueValue.Value) = ($"{log.LastPower}", $"+{log.LastFatigue}");
        Object.ActiveSelf = true;
    }

    /// <summary>Fills the cards with the units in their current state. The card of a unit that the player no longer owns stays empty.</summary>
    static void Fill(CharacterSlot[] cards, int[] presetIDs)
    {
        var units = User.SabrelNetwork.SabrelDict.Values;
        foreach (var (card, id) in cards.Zip(presetIDs))
        {
            card.Init(units.LastOrDefault(unit => unit.PresetID == id)).Forget();
            card.fatigueGroup.ActiveSelf = false;
            card.SetUseState(null);
            card.SetAddIcon(false);
        }
    }
}
