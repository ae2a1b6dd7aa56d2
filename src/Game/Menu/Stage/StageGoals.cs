/*
 * Fills the goal texts and flowers from a stage's row and the player's progress, matching them all
 * by index.
 */
namespace Kelto.MainScene;

/// <summary>What can be achieved in a stage, with a flower for each.</summary>
public sealed class StageGoals : Component
{
    static readonly Color reached = Color.White, unreached = new(0.71f, 0.71f, 0.71f);

    [Authored] public Text[] achievementTexts = null!;
    [Authored] public Image[] achievementFlowers = null!;
    [Authored] public Sprite litFlower = null!, unlitFlower = null!;

    public void Show(StagePreset row)
    {
        // Without progress for this stage the flags are empty, so each goal counts as unreached.
        var flags = StageRules.StageOf(row)?.Achievements ?? [];
        for (var i = 0; i < achievementTexts.Length; i++)
        {
            // Beyond the end of the row's goals, the lookup gets a default value. A goal that
            // isn't found hides its text and flower.
            var goal = StageAchievementPreset.Instance.Find(row.achievements.ElementAtOrDefault(i));
            var isReached = flags.ElementAtOrDefault(i);
            achievementTexts[i].Object.ActiveSelf = achievementFlowers[i].Object.ActiveSelf = goal is not null;
            (achievementTexts[i].Value, achievementTexts[i].Color) = (goal?.description ?? "", isReached ? reached : unreached);
            achievementFlowers[i].Sprite = isReached ? litFlower : unlitFlower;
        }
    }
}
