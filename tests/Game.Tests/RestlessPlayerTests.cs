using Kelto.BattleScene;

namespace Kelto.Tests;

/// <summary>
/// Finds what nobody thought of. As it takes a while and is never the same, it runs only when it is named: <c>./test RestlessPlayerTests</c>
/// </summary>
public class RestlessPlayerTests
{
    readonly Queue<string> taps = new();

    [Theory(Explicit = true)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhateverIsTappedNothingFails(int seed) => GameClient.Play(async game =>
    {
        var random = new Random(seed);
        await MainScreen.Enter(game);
        for (var i = 0; i < 1000; i++)
        {
            var widgets = Scenes.FindAll<Control>();
            var widget = widgets.Count > 0 && random.Next(4) > 0 ? widgets[random.Next(widgets.Count)] : null;
            await Tap(game, random, widget);
            if (random.Next(12) == 0) InputFeed.Type("霧a1");
        }
    });

    [Theory(Explicit = true)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhateverIsTappedABattleComesToItsEnd(int seed) => GameClient.Play(async game =>
    {
        var random = new Random(seed);
        await BattleField.Try(game, stage: 104, level: 20, 1, 4, 7, 12, 2);
        for (var i = 0; i < 500 && BattleManager.GetInstance() is { currentState: not GameOverBattleState, Fight.Characters: var fighters }; i++)
        {
            var (widgets, units) = (Scenes.FindAll<Control>(), fighters.GetAllCharacter());
            if (random.Next(15) == 0) units[random.Next(units.Count)].SetUnyoungValue(100);
            if (random.Next(15) == 0) InputFeed.Set(Key.MouseRight, isDown: random.Next(2) == 0);
            if (random.Next(2) == 0) BattleField.Tap(units[random.Next(units.Count)]);
            await Tap(game, random, random.Next(2) == 0 && widgets.Count > 0 ? widgets[random.Next(widgets.Count)] : null);
        }
        InputFeed.Set(Key.MouseRight, isDown: false);
        if (BattleManager.GetInstance() is { SBAI: false } battle) battle.ToggleAutoBattle();
        await game.Until(static () => BattleManager.GetInstance() is null || Scenes.FindObject("EndUI/Leave") is not null, string.Join(", ", taps));
    });

    /// <param name="widget">Null for any place.</param>
    async Task Tap(GameClient game, Random random, Control? widget)
    {
        var place = widget?.Object.Rect.MiddleOnScreen() ?? new Vector2(random.Next(Screen.Width), random.Next(Screen.Height));
        taps.Enqueue($"{widget?.Object.Parent?.Name}/{widget?.Object.Name} {place}");
        if (taps.Count > 10) taps.Dequeue();

        InputFeed.MovePointer(place);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(random.Next(3));
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(random.Next(random.Next(3) == 0 ? 40 : 4));
        var errors = game.TakeErrors();
        Assert.True(errors.Count == 0, $"After {string.Join(", ", taps)}: {string.Join("\n", errors)}");
    }
}
