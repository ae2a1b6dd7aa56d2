/*
 * Defines scripts that bring a visitor to the accessory list, the strengthening screen and its
 * confirmation dialog. Each one enters the game and calls Fill before it opens or taps anything,
 * because the test accessories must exist by then. The strengthen-check script runs Strengthen
 * first and continues from the screen it leaves open.
 */
using Kelto;
using Kelto.MainScene;
using Kelto.Networking;

namespace Launcher;

sealed class StrengthenScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["accessory"] = async visitor =>
        {
            await InGame(visitor);
            Fill();
            await visitor.Tap("Armory", "Tabs/Accessories", "Accessories/GridManager/Viewport/Content/AccessorySlot(Clone)");
        },
        ["strengthen"] = Strengthen,
        ["strengthen-check"] = async visitor =>
        {
            await Strengthen(visitor);
            await visitor.Tap("Target/Strengthen");
        },
    };

    static async Task Strengthen(Visitor visitor)
    {
        await InGame(visitor);
        var mirror = Fill();
        AccessoryStrengthenUIControl.Open(mirror);
        await visitor.WaitUntilLoaded();
        await visitor.Tap("Tools/Auto");
    }

    /// <summary>Adds test accessories to the account. Returns the ID of the one to strengthen.</summary>
    static long Fill()
    {
        const int mirror = 24, first = 1000;
        var accessories = User.AccessoryNetwork;
        int[] kinds = [21, 21, 17, 17, 13, 9, 9, 9, 5, 1, 22, 18, 10, 10, 2, 6, 19, 15, 23, 11, 3, 7, 14, 22];
        // The 24 kinds get the IDs 1000 to 1023, which leaves 999 free for the accessory to
        // strengthen.
        foreach (var (index, kind) in kinds.Index()) accessories.AddAccessory(new Accessory { ID = first + index, PresetID = kind });
        // Levels count from 0, so the screen shows this one as level 6.
        accessories.AddAccessory(new Accessory { ID = first - 1, PresetID = mirror, Level = 5, Exp = 10300 });
        return first - 1;
    }
}
