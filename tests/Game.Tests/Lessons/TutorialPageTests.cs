using Kelto.Networking;
using static Kelto.TutorialPresetType;

namespace Kelto.Tests;

public class TutorialPageTests
{
    static TutorialControlManager Lessons => TutorialControlManager.Instance!;

    [Fact]
    public void TutorialPagesRunTheirEndActionOnce() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var ended = new List<string>();
        Lessons.ShowManager.OpenTutorialImageShow(CharacterInfo1, () => ended.Add("overtaken"));
        await game.Until(() => game.Text("Talk/Box/Text") is { Length: > 0 });
        Lessons.ShowManager.OpenTutorialImageShow(Spa1_Tip, () => ended.Add("tip"));
        Assert.Equal(["overtaken", "tip"], ended);
        Assert.True(Lessons.ShowManager is { IsTipShowUIOn: true, m_isOn: false, RaycastBlock.ActiveSelf: false });

        // This page does not exist.
        Lessons.ShowManager.OpenTutorialImageShow(Null, () => ended.Add("nothing"));
        Lessons.ShowManager.OpenTutorialImageShow(CharacterInfo1, () => ended.Add("seen"));
        await MainScreen.Leave(game, "Talk");
        await game.Until(() => ended.Count == 4);
        Assert.False(Lessons.ShowManager.IsTipShowUIOn);

        // A screen is explained only when the player opens it for the first time.
        User.Player.TutorialStatus &= ~(int)TutorialFlag.CharacterInfo;
        Lessons.ActionControl.OnCharacterInfoUIOpen();
        Assert.True(Lessons.ShowManager.m_isOn);
        await game.Until(() => game.Text("Talk/Box/Text") is { Length: > 0 });
        await game.Until(static () => !Lessons.ShowManager.m_isOn, meanwhile: () => MainScreen.TapBeside(game, frames: 5));
        Lessons.ActionControl.OnCharacterInfoUIOpen();
        Assert.False(Lessons.ShowManager.m_isOn);
    });

    [Fact]
    public void TipStaysUntilPlayerFollowsIt() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        Lessons.ShowManager.OpenTutorialImageShow(Spa1_Tip);
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is not null);
        // The tip must not cover the name of the next stage, which is above the button that the tip refers to.
        Assert.False(Lessons.ShowManager.Banner!.Value.Touches(Scenes.FindObject("FunctionButtons/Buttons/Next")!.Rect.GetScreenArea()));
        // The tip is hidden while another screen is open.
        await game.Tap("FunctionButtons/Buttons/Quests");
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is null);
        await game.Tap("QuestScreen/Page/Top/Back");
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is not null);
        // A dialog hides the tip.
        Dialogs.OpenDialog1Button("信", "先讀這封。", static () => { });
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is null);
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(static () => Scenes.FindObject("Tip/Banner") is not null);

        // A tutorial about another screen hides the tip, and the tip then returns.
        User.Player.TutorialStatus &= ~(int)TutorialFlag.CharacterInfo;
        Lessons.ActionControl.OnCharacterInfoUIOpen();
        Assert.False(Lessons.ShowManager.IsTipShowUIOn);
        await game.Until(static () => !Lessons.ShowManager.m_isOn, meanwhile: () => MainScreen.TapBeside(game, frames: 5));
        Assert.True(Lessons.ShowManager.IsTipShowUIOn);

        Lessons.ActionControl.OnBattleOptionUIOpen();
        Assert.False(Lessons.ShowManager.IsTipShowUIOn);
        Lessons.ActionControl.OnBattleOptionUIClose();
        Assert.True(Lessons.ShowManager.IsTipShowUIOn);

        // The menu is opened while the tip is still fading out.
        Lessons.ShowManager.HideAll(null);
        Lessons.ActionControl.OnBattleOptionUIOpen();
        Lessons.ActionControl.OnBattleOptionUIClose();
        Assert.False(Lessons.ShowManager.IsTipShowUIOn);

        // On the map, the same tip highlights the next stage. On a narrow screen, the screen's edge must not cut off the tip beside a column of stages.
        Screen.Resize(1440, 1080);
        for (var stage = 101; stage <= 104; stage++) User.StageNetwork.StageDict[stage] = new Stage { PresetID = stage, State = stage < 104, Achievements = new bool[3] };
        Lessons.ShowManager.OpenTutorialImageShow(Spa1_Tip);
        await game.Tap("FunctionButtons/Buttons/Map");
        await game.Tap("RegionButton(Clone)/Scroll/Tap");
        await game.Until(static () => Scenes.FindObject("Stage(Clone)") is not null && Scenes.FindObject("Tip/Frame") is not null);
        await game.Frames(60);
        Assert.True(Lessons.ShowManager.Banner!.Value.Min.X >= 0);
    });
}
