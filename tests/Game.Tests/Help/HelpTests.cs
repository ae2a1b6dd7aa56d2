/*
 * Plays through the help panel in the real client, with GameClient running the server and the
 * taps. Help is opened directly for a given place, then from the system menu, and last from a
 * character's page. Each way must lead to its own page, and closing must report back and leave the
 * panel inactive.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class HelpTests
{
    [Fact]
    public void HelpOpensPageOfScreenAndListsOthers() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        // A separate parent for the panel, so that destroying it later takes the panel along as a
        // closing screen would.
        var place = new SceneObject("Asker", OptionUIControl.GetInstance()!.helpPlace);
        var isClosed = false;
        OthersUI.ShowHelp(place, HelpDataGroupPreset.Instance.GetHelpDataWithName("飾品強化"), () => isClosed = true);
        await game.Until(() => game.Text("BG/Page/Text") == "飾品強化");
        Assert.True(OthersUI.IsHelpActive());
        await game.Tap("BG/Close");
        Assert.True(isClosed && !OthersUI.IsHelpActive());

        // The help panel is destroyed together with the screen that shows it. It must still open on other screens.
        place.DestroyNow();
        // Opened from the menu, help begins with the welcome page and the chapters instead of a
        // certain page.
        await game.Tap("SystemMenu");
        await game.Tap("Row/Help");
        await game.Until(static () => Scenes.FindObject("BG/Welcome") is not null);
        await game.Tap("Chapters/View/Content/Chapter(Clone)/Board");
        await game.Tap("Pages/View/Content/Page(Clone)");
        await game.Until(() => game.Text("BG/Page/Text") == "關於出征");
        // A second tap on the open chapter must take the page text away again.
        await game.Tap("Chapters/View/Content/Chapter(Clone)/Board");
        Assert.Null(Scenes.FindObject("BG/Page/Text"));

        await game.Tap("BG/Close");
        await game.Tap("System/Box/Close");
        await game.Tap("Buttons/Armory");
        await game.Tap("Units/GridManager/Viewport/Content/CharacterSlot(Clone)");
        await game.Tap("Page/Top/Help");
        await game.Until(() => game.Text("BG/Page/Text") == "角色資訊");
    });
}
