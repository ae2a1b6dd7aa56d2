namespace Kelto.MainScene;

public sealed partial class MainManager
{
    // Each screen sets its property itself when its scene is loaded.
    public CharacterListUIControl? characterListUIControl { get; set; }

    public AccessoryListUIControl? accessoryListUIControl { get; set; }

    public ItemListUIControl? itemListUIControl { get; set; }
}
