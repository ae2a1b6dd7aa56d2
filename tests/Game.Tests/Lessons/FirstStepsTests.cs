using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>The first hour of a new player, as she taps it.</summary>
public class FirstStepsTests
{
    [Fact]
    public void ANewPlayerIsSoonInHerFirstBattle() => GameClient.Play(async game =>
    {
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Tap("m_inputField");
        await game.Type("阿遙");
        await game.Tap("m_okButton");
        await game.Tap("TitleCard/Ground");
        await game.Tap("ToolsRight/Skip");
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        await game.Until(() => game.Text("Talk/Box/Text") is { Length: > 0 });
        await MainScreen.Leave(game, "Talk");
        await game.Until(() => game.Text("Tip/Banner/Text") is { Length: > 0 });
    }, teaches: true);

    [Fact]
    public void TheFirstHourCanBePlayedToItsEnd() => GameClient.Play(async game =>
    {
        await game.Start();
        var pupil = new Pupil(game);
        await pupil.LogIn();
        var before = "";
        while (!TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa))
        {
            await pupil.GoOn();
            var now = $"{TutorialControlManager.Instance?.JustStartedControl.m_Progress} {GameManager.GetInstance()?.m_nowScene} {BattleManager.GetInstance()?.currentState?.Tip} {BattleManager.GetInstance()?.Fight.Round}";
            if (now != before) Console.WriteLine($"{DateTime.Now:HH:mm:ss} {now}");
            before = now;
        }
    }, teaches: true);
}
