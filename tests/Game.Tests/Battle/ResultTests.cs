/*
 * Plays a whole battle in the game client and checks the result page after it. Auto battle brings
 * the fight to its end, then the test overwrites each unit's totals, so that the page shows known
 * numbers. The first tab shows growth and the best unit, and a tap on the second one shows damage
 * dealt and taken.
 */
using Kelto.BattleScene;
using static Kelto.Tests.BattleField;

namespace Kelto.Tests;

public sealed class ResultTests
{
    [Fact]
    public void ResultPageShowsDamageAndGrowthOfEachUnit() => GameClient.Play(async game =>
    {
        await Enter(game);
        Manager.ToggleAutoBattle();
        await game.Until(static () => Manager.currentState is GameOverBattleState);
        var team = Manager.Fight.Characters.SabrelBattleList;
        (int Dealt, int Taken)[] deeds = [(100, 0), (500, 250), (500, 0), (0, 30), (0, 0)];
        // Has to happen before the page opens, because the real totals depend on how the battle
        // went.
        foreach (var (unit, (dealt, taken)) in team.Zip(deeds)) (unit.Attr.TotalDamage, unit.Attr.TotalHurt) = (dealt, taken);

        // The player cannot leave before the result page is open.
        Assert.Null(Scenes.FindObject("EndUI/Leave"));
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        // The gain counts up: it reads +0 when the page opens and +60 once the hint is shown.
        Assert.Equal("+0", Read("ExpUI", 1, "ExpGain"));
        // Row 3 belongs to team[2], so only that row may show the mark for full favorability.
        User.SabrelNetwork.SabrelDict[team[2].SBID].Favorability = 100;
        await game.Until(static () => Scenes.FindObject("EndUI/Hint") is not null);
        for (var i = 1; i <= team.Count; i++)
        {
            Assert.NotNull(Scenes.FindObject($"ExpUI/Rows/{i}/LevelUp"));
            Assert.Equal((team[i - 1].Name, "Lv. 2", "+60"), (Read("ExpUI", i, "Name"), Read("ExpUI", i, "Level"), Read("ExpUI", i, "ExpGain")));
            Assert.Equal(i == 3, Scenes.FindObject($"ExpUI/Rows/{i}/FavorFull") is not null);
            // Two units have the highest damage. The first of them counts as the best unit.
            Assert.Equal(i == 2, Scenes.FindObject($"ExpUI/Rows/{i}/Mvp") is not null);
        }

        await game.Tap("Tabs/Data");
        for (var i = 1; i <= team.Count; i++)
        {
            Assert.Equal(($"{deeds[i - 1].Dealt}", $"{deeds[i - 1].Taken}"), (Read("DataUI", i, "DamageValue"), Read("DataUI", i, "HurtValue")));
            // A bar is full at 600: the highest value (500) multiplied by 1.2.
            Assert.Equal((deeds[i - 1].Dealt / 600f, deeds[i - 1].Taken / 600f), (Fill(i, "Damage"), Fill(i, "Hurt")));
        }

        string? Read(string page, int row, string text) => game.Text($"{page}/Rows/{row}/{text}");

        static float Fill(int row, string bar) => Scenes.FindObject($"DataUI/Rows/{row}/{bar}/Fill")!.Get<Image>()!.FillAmount;
    });
}
