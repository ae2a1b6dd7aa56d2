namespace Kelto.MainScene;

public sealed partial class MainManager
{
    // The lists of units, accessories and items. Each list sets its property itself when its scene is loaded; before that, the property is null.
    public CharacterListUIControl? characterListUIControl { get; set; }

    public AccessoryListUIControl? accessoryListUIControl { get; set; }

    public ItemListUIControl? itemListUIControl { get; set; }
}
