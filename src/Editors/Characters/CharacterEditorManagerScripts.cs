/*
 * Opens CharacterEditorManager and, unless the step menu itself is wanted, taps step 1 to 4 and
 * waits for a character.
 */
using RTE.CharacterEditor;

namespace Launcher;

sealed class CharacterEditorManagerScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-older-modes"] = visitor => visitor.Open("CharacterEditorManager"),
        ["tool-older-base"] = visitor => Open(visitor, 1),
        ["tool-older-characters"] = visitor => Open(visitor, 2),
        ["tool-older-home"] = visitor => Open(visitor, 3),
        ["tool-older-home-looks"] = visitor => Open(visitor, 4),
    };

    static async Task Open(Visitor visitor, int mode)
    {
        await visitor.Open("CharacterEditorManager");
        await visitor.Tap($"ModeSelectUI/Phase{mode}");
        // Choosing a step empties this text and CharacterTool.Open puts the skin's key there, so a
        // step without skins leaves it empty.
        await MainThread.Until(static () => Scenes.Find<CharacterEditorManager>()!.key.Value != "");
    }
}
