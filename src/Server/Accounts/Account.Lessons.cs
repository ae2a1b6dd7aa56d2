using Kelto;

namespace Server;

// What the player has learned.
public sealed partial class Account
{
    const TutorialFlag AllLessons = TutorialFlag.Null - 1 | TutorialFlag.Wound;

    /// <summary>Until then nobody is hurt for long, so that each lesson can be tried again at once.</summary>
    internal bool KnowsTheWay => HasLearned(TutorialFlag.Spa);

    /// <summary>Companions join her on the way. Whom she has refreshed in the lesson of the spa is fresh indeed.</summary>
    internal void Learn(TutorialFlag parts)
    {
        if (parts.HasFlag(TutorialFlag.Spa) && !KnowsTheWay)
            foreach (var unit in Units.Values) Rested(unit).Fatigue = 0;
        var joining = Array.FindAll(Tables.All<LessonGift>(), gift => parts.HasFlag(gift.lesson) && !HasLearned(gift.lesson));
        Player.TutorialStatus |= (int)parts;
        Give(joining);
    }

    bool HasLearned(TutorialFlag part) => ((TutorialFlag)Player.TutorialStatus).HasFlag(part);
}
