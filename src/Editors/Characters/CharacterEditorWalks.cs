using RTE.CharacterEditor;

namespace Launcher;

sealed class CharacterEditorWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["tool-choose"] = visitor => visitor.Open("CharacterEditor"),
        ["tool-characters"] = async visitor =>
        {
            await Open(visitor);
            await visitor.Tap("Pages/Base");
        },
        ["tool-keys"] = Open,
    };

    static async Task Open(Visitor visitor)
    {
        await visitor.Open("CharacterEditor");
        await visitor.Tap("List/Viewport/Content/CharacterFileButton(Clone)/Toggle");
        await visitor.Tap("Sheet/Yes");
    }
}
