namespace Kelto.MainScene;

public sealed partial class MainManager
{
    // These screens register themselves here when their scenes are loaded.
    public CharacterListUIControl? characterListUIControl { get; set; }

    public AccessoryListUIControl? accessoryListUIControl { get; set; }

    public ItemListUIControl? itemListUIControl { get; set; }
}
