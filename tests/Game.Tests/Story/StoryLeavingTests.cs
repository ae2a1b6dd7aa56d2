namespace Kelto.Tests;

public class StoryLeavingTests
{
    /// <summary>Its title cannot be skipped, but nobody has to see it on the way back.</summary>
    [Fact]
    public void GoingBackToTheTitleLeavesTheStory() => GameClient.Play(async game =>
    {
        await game.Start();
        var isOver = false;
        await TalkSingletonManager.Instance!.PlayPlot(101, () => isOver = true, bPlayOriBGM: true);
        await game.Until(() => game.Text("TitleCard/Title") == "霧裡的燈");
        var root = GameManager.GetInstance();
        UserNetwork.Relogin();
        await game.Until(() => GameManager.GetInstance() != root && !TalkSingletonManager.Instance.IsTalking);
        Assert.Equal((false, null), (isOver, Scenes.FindObject("TalkUI")));
        await game.Tap("m_loginButton");
    });
}
