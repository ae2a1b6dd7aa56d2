using Kelto.Editors;
using RTE.CharacterEditor;

namespace Kelto.Tests;

/// <summary>The four steps over the content of the game, in which nothing is stored here.</summary>
public sealed class CharacterEditorManagerTests : IDisposable
{
    readonly World world = new();

    public CharacterEditorManagerTests() => world.Open("CharacterEditorManager", hasSources: true);

    static CharacterEditorManager Editor => Scenes.Find<CharacterEditorManager>()!;

    public void Dispose() => world.Dispose();

    /// <summary>Neither somebody else nor the menu takes the place of what is not stored before the answer is yes, and the next step begins anew.</summary>
    [Fact]
    public void ChangesAreNotLostByAccident() => world.Run(async () =>
    {
        await Enter(1);
        var first = Editor.key.Value;
        await MainThread.NextFrame();
        Editor.editBase.battleAnimTypeDropdown.Value = 3;
        // Her own bearing is lost by it.
        await Answer("Yes");
        await MainThread.Until(static () => Editor.HasChanges);
        Editor.search.Value = "C_01_00002";
        await InputFeed.Tap("People/Viewport/Content/Person(Clone)/Toggle");
        await Answer("No");
        await InputFeed.Tap("Title/Home");
        await Answer("No");
        Assert.Equal((first, true, false), (Editor.key.Value, Editor.HasChanges, UnsavedChanges.SaveOrAsk().IsCompleted));
        await Answer("No");
        await InputFeed.Tap("Title/Home");
        await Answer("Yes");
        Assert.Equal((true, false), (Editor.menuUI.ActiveSelf, Editor.HasChanges));

        await Enter(4);
        Assert.True(Editor.ParamCtrlSystem.Look!.IsAtHome);
        Assert.False(Editor.ParamCtrlSystem.IsBattle);
        // All that the game asks for can only be changed.
        Assert.False(Editor.delete.Interactable);
    });

    static async Task Enter(int step)
    {
        await InputFeed.Tap($"ModeSelectUI/Phase{step}");
        await MainThread.Until(static () => Editor.key.Value.StartsWith("C_", StringComparison.Ordinal));
    }

    static async Task Answer(string button)
    {
        await MainThread.Until(static () => Questions.AreOpen);
        await InputFeed.Tap($"Sheet/{button}");
        await MainThread.Until(static () => !Questions.AreOpen);
    }
}
