using Kelto.BattleScene;
using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class SortieTests
{
    const string Cells = "Stages/List/Scroll/View/Content/", Map = Cells + "MapButton(Clone)/Scroll/";

    [Fact]
    public void TheRoadLeadsFromTheMapThroughStoryAndBattleToTheNextStage() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Tap(Cells + "RegionButton(Clone)/Scroll/Tap");
        await game.Tap(Map + "Tap");
        await game.Tap(Map + "Road/Stages/View/Content/Stage(Clone)/Plate");
        await game.Until(static () => TalkSingletonManager.Instance!.IsTalking);
        while (TalkSingletonManager.Instance!.IsTalking)
        {
            TalkSingletonManager.Instance.StopPlot();
            await game.Frames(10);
        }
        await game.Until(static () => UserNetwork.GetInstance()!.StageNetwork.StageDict.ContainsKey(102));
        await game.Until(static () => Scenes.Find<StageMapCell>()?.Map.Stages.Count == 2);

        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await game.Tap("Page/Team/Next");
        Assert.Equal("無法出擊", game.Text("Page/Team/Sortie/Text"));
        await game.Tap("Page/Team/Previous");
        await game.Tap("Page/Team/Sortie");
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        BattleManager.GetInstance()!.ToggleAutoBattle();
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        await BattleField.Leave(game);
        await game.Until(static () => Scenes.Find<StageMapCell>()?.Map is { stageIsOpen: true, Stages.Count: 3 });

        // What has been won once can be swept.
        var items = UserNetwork.GetInstance()!.ItemNetwork;
        var (tickets, level) = (items.GetItemQuantity(1101), UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict.Values.Sum(static unit => unit.Level));
        await MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
        await game.Tap("Team/Sweep");
        await game.Tap("Runs/Plus");
        await game.Tap("Before/Start");
        await game.Until(() => game.Text("Sweeping/Box/Title") == "掃蕩完成");
        Assert.Equal(tickets - 2, items.GetItemQuantity(1101));
        Assert.True(UserNetwork.GetInstance()!.SabrelNetwork.SabrelDict.Values.Sum(static unit => unit.Level) > level);
        await game.Tap("After/Done");
        await game.Tap("Ways/Record");
        await game.Until(static () => Scenes.FindObject("Log/Box") is not null);
    });
}
