namespace Kelto.Tests;

public class StoryInGameTests
{
    /// <summary>Returning to the title screen ends a story without its end action. While the story is loading, none of its panels is visible.</summary>
    [Fact]
    public void ReturnToTitleEndsStory() => GameClient.Play(async game =>
    {
        await game.Start();
        var isOver = false;
        TalkSingletonManager.Instance!.PlayPlot(101, () => isOver = true, bPlayOriBGM: true).Forget();
        while (Scenes.Find<TalkUI>() is not { isTalking: true })
        {
            Assert.Null(Scenes.FindObject("TalkUI"));
            await game.Frames(1);
        }
        await game.Until(() => game.Text("TitleCard/Title") == "霧裡的燈");
        await game.Tap("TitleCard/Ground");
        await game.Until(() => game.Text("ContentBox/Field/Text") is { Length: > 0 });
        var reader = Scenes.Find<TalkUI>()!;
        reader.ShowLog();
        var root = GameManager.GetInstance();
        UserNetwork.Relogin();
        await game.Until(() => GameManager.GetInstance() != root && !TalkSingletonManager.Instance.IsTalking);
        Assert.Equal((false, null), (isOver, Scenes.FindObject("TalkUI")));
        // In the next story, a tap continues to the next line again.
        Assert.True(reader.nextDialogueBtn.Interactable);
        await game.Tap("m_loginButton");
    });

    /// <summary>The leader of the team speaks this line. Its text depends on the personality of this unit.</summary>
    [Fact]
    public void LineDependsOnPersonalityOfTeamLeader() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var isOver = false;
        await TalkSingletonManager.Instance!.PlayPlot(1161, () => isOver = true, bPlayOriBGM: true);
        var reader = Scenes.Find<TalkUI>()!;
        var lines = new List<string>();
        while (!isOver)
        {
            lines.Add($"{reader.m_actorNameText.Value}：{reader.contentBoxClass.contentText.Value}");
            reader.CheckNextContent();
            await game.Frames(1);
        }
        Assert.Contains("葉簌：我也要衝！我排她後面！", lines);
    });

    /// <summary>After each battle, one companion tells the story of the first meeting. No story is told if the battle itself is followed by one.</summary>
    [Fact]
    public void FirstMeetingStoriesAreToldOneAfterEachBattle() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (stories, user) = (User.IllustrationNetwork, TalkSingletonManager.Instance!);
        stories.PlotDict[5002].IsFinished = stories.PlotDict[5003].IsFinished = false;
        User.StageNetwork.StageDict[108] = new Networking.Stage { PresetID = 108 };
        StageTools.SaveLastEnteredStageId(116);
        await FirstMeeting.PlayNext();
        Assert.False(user.IsTalking);

        StageTools.SaveLastEnteredStageId(109);
        await FirstMeeting.PlayNext();
        await game.Until(() => game.Text("TitleCard/Title") == "熟悉環境");
        while (user.IsTalking)
        {
            user.StopPlot();
            await game.Frames(5);
        }
        await game.Until(() => stories.PlotDict[5002].IsFinished);
        Assert.False(stories.PlotDict[5003].IsFinished);
    });
}
