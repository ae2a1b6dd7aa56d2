using Kelto;

namespace Server;

// Stores the player's progress in the tutorial and gives the rewards for it.
public sealed partial class Account
{
    const TutorialFlag AllTutorialParts = TutorialFlag.Null - 1 | TutorialFlag.Wound;

    /// <summary>
    /// True if the player has finished the tutorial of the spa. Before that, units have no lasting injuries, so that the player can repeat each battle of the
    /// tutorial at once.
    /// </summary>
    internal bool HasFinishedSpaTutorial => HasFinished(TutorialFlag.Spa);

    /// <summary>Marks parts of the tutorial as finished and gives their rewards. The part about the spa also removes the fatigue of all units.</summary>
    internal void FinishTutorial(TutorialFlag parts)
    {
        if (parts.HasFlag(TutorialFlag.Spa) && !HasFinishedSpaTutorial)
            foreach (var unit in Units.Values) UpdateFatigue(unit).Fatigue = 0;
        var rewards = Array.FindAll(Tables.All<LessonGift>(), gift => parts.HasFlag(gift.lesson) && !HasFinished(gift.lesson));
        Player.TutorialStatus |= (int)parts;
        Give(rewards);
    }

    bool HasFinished(TutorialFlag part) => ((TutorialFlag)Player.TutorialStatus).HasFlag(part);
}
