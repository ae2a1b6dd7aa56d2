/*
 * Builds a sample user in memory behind the loading cover and fills the skill buttons from it. The
 * two tables are loaded first, then the user gets a level, skills and cleared stages, and only
 * then do the buttons receive their data.
 */
using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto.Editors;

/// <summary>Shows the cheer-up skills of a sample player who has unlocked some of them.</summary>
public sealed class CheerUpSample : Component
{
    const int StagesCleared = 16;

    [Authored] public CheerUpSkillButton[] places = null!;
    [Authored] public CheerUpSkillInfoBox picker = null!;

    protected override void OnStarted() => LoadUI.Cover(async () =>
    {
        await Task.WhenAll(SystemTextPreset.Instance.InitializeAsync(), CheerUpSkillPreset.Instance.InitializeAsync());
        var user = Object.Add<UserNetwork>();
        user.SetPlayer(new Player { Level = 18, CheerUpSkillList = [1, 2, 3, 4, 5] });
        for (var i = 0; i < StagesCleared; i++) user.StageNetwork.StageDict[i] = new Stage { State = true };

        // Zip stops at the shorter list, so at most two places are filled, with skills 3 and 1.
        foreach (var (place, skill) in places.Zip([3, 1]))
        {
            place.SetData(skill, canBeAdd: true);
            place.SetButton(() => picker.Show(place, places));
        }
    }).Forget();
}
