using Kelto.Editors;
using RTE.CharacterEditor;

namespace Kelto.Tests;

/// <summary>The four steps of the character editor with the real content. These tests save nothing.</summary>
public sealed class CharacterEditorManagerTests : IDisposable
{
    readonly World world = new();

    public CharacterEditorManagerTests() => world.Open("CharacterEditorManager", hasSources: true);

    static CharacterEditorManager Editor => Scenes.Find<CharacterEditorManager>()!;

    public void Dispose() => world.Dispose();

    /// <summary>Selecting another character and returning to the menu ask about unsaved changes. "No" keeps the changes; "Yes" discards them.</summary>
    [Fact]
    public void UnsavedChangesAreOnlyDiscardedAfterAQuestion() => world.Run(async () =>
    {
        await Enter(1);
        var first = Editor.key.Value;
        await MainThread.NextFrame();
        Editor.editBase.battleAnimTypeDropdown.Value = 3;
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
        // A character that the game uses cannot be deleted.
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
