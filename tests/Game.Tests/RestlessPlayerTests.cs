namespace Kelto.Tests;

/// <summary>
/// Finds what nobody thought of. As it takes a while and is never the same, it runs only when it is named: <c>./test RestlessPlayerTests</c>
/// </summary>
public class RestlessPlayerTests
{
    [Theory(Explicit = true)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhateverIsTappedNothingFails(int seed) => GameClient.Play(async game =>
    {
        var random = new Random(seed);
        var taps = new Queue<string>();
        await MainScreen.Enter(game);
        for (var i = 0; i < 1000; i++)
        {
            var widgets = Scenes.FindAll<Control>();
            var widget = widgets.Count > 0 && random.Next(4) > 0 ? widgets[random.Next(widgets.Count)] : null;
            var place = widget?.Object.Rect.MiddleOnScreen() ?? new Vector2(random.Next(Screen.Width), random.Next(Screen.Height));
            taps.Enqueue($"{widget?.Object.Parent?.Name}/{widget?.Object.Name} {place}");
            if (taps.Count > 10) taps.Dequeue();

            InputFeed.MovePointer(place);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            await game.Frames(random.Next(3));
            InputFeed.Set(Key.MouseLeft, isDown: false);
            if (random.Next(12) == 0) InputFeed.Type("霧a1");
            await game.Frames(random.Next(random.Next(3) == 0 ? 40 : 4));
            var errors = game.TakeErrors();
            Assert.True(errors.Count == 0, $"After {string.Join(", ", taps)}: {string.Join("\n", errors)}");
        }
    });
}
