/*
 * Shows the same views as BookScripts under the same names, but copies the book from its prefab
 * instead of going through the collection screen. No voice lines or plots are unlocked here.
 */
using Kelto;
using Kelto.MainScene;

namespace Launcher;

sealed class BookWalks : RoomWalks
{
    const int Companion = 9, Foe = 11;

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["collection-character"] = visitor => Open(visitor, Companion, isCompanion: true),
        ["collection-voice"] = visitor => Open(visitor, Companion, isCompanion: true, "Bookmarks/話語", "Lines/Viewport/Content/VoiceRow(Clone)/Row"),
        ["collection-plot"] = visitor => Open(visitor, Companion, isCompanion: true, "Bookmarks/劇情"),
        ["collection-skin"] = visitor => Open(visitor, Companion, isCompanion: true, "Bookmarks/服裝"),
        ["collection-foe"] = visitor => Open(visitor, Foe, isCompanion: false),
        ["viewer"] = visitor => Open(visitor, Companion, isCompanion: true, "Views/Battle"),
        ["viewer-picture"] = visitor => Open(visitor, Companion, isCompanion: true, "Leaf/Shape/Painted/Wide"),
    };

    static async Task Open(Visitor visitor, int id, bool isCompanion, params string[] tapped)
    {
        await InGame(visitor);
        var template = await Assets.Load<SceneObject>("CompanionBook.prefab");
        // The copy is placed under the canvas named "Menus"; First throws if the scene has none.
        var book = template!.Copy(Scenes.FindAll<Canvas>().First(static canvas => canvas.Object.Name == "Menus").Object).Get<IllustrationCharacterInfoUI>()!;
        // Init must finish before ShowUI fills the book.
        await book.Init();
        book.ShowUI(id, isCompanion);
        await visitor.Settle();
        // Tapped one after another, since a later path may lie on a page that an earlier tap
        // opens, such as a voice row behind its bookmark.
        foreach (var path in tapped) await visitor.Tap(path);
    }
}
