using System.Collections;

namespace Kelto.MainScene;

/// <summary>Shows the goals of a stage. Each goal has a flower icon, which is open if the player has reached the goal.</summary>
public sealed class StageGoals : Component
{
    static readonly Color reachedColor = Color.White, unreachedColor = new(0.71f, 0.71f, 0.71f);

    [Authored] public Text[] achievementTexts = null!;
    [Authored] public Image[] achievementFlowers = null!;
    [Authored] public Sprite litFlower = null!, unlitFlower = null!;

    const float StampSeconds = 0.14f, StampSize = 1.4f, DelaySeconds = 0.3f;

    /// <summary>Shows the goals of a stage. The flower icons of the reached goals then open one after the other.</summary>
    public IEnumerator Reveal(StagePreset row)
    {
        Show(row);
        var reachedGoals = Enumerable.Range(0, achievementFlowers.Length).Where(i => achievementFlowers[i].Object.ActiveSelf && achievementFlowers[i].Sprite == litFlower).ToList();
        foreach (var i in reachedGoals) Light(i, isReached: false);
        foreach (var i in reachedGoals)
        {
            yield return Wait.Seconds(DelaySeconds);
            Light(i, isReached: true);
            AudioController.Instance?.PlaySE("flower").Forget();
            achievementFlowers[i].Transform.LocalScale = new Vector3(StampSize);
            achievementFlowers[i].Transform.ScaleTo(1, StampSeconds).With(Ease.InCubic);
        }
        yield return Wait.Seconds(DelaySeconds);
    }

    public void Show(StagePreset row)
    {
        var flags = StageRules.StageOf(row)?.Achievements ?? [];
        for (var i = 0; i < achievementTexts.Length; i++)
        {
            var goal = StageAchievementPreset.Instance.Find(row.achievements.ElementAtOrDefault(i));
            var isReached = flags.ElementAtOrDefault(i);
            achievementTexts[i].Object.ActiveSelf = achievementFlowers[i].Object.ActiveSelf = goal is not null;
            achievementTexts[i].Value = goal?.description ?? "";
            Light(i, isReached);
        }
    }

    void Light(int goal, bool isReached)
        => (achievementTexts[goal].Color, achievementFlowers[goal].Sprite) = (isReached ? reachedColor : unreachedColor, isReached ? litFlower : unlitFlower);
}
