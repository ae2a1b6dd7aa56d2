using Kelto.DormScene;

namespace Kelto.DormScene.Items;

/// <summary>A piece of furniture on a grid: what its template says of it, what its row does, and where it stands.</summary>
public sealed class Item : Component
{
    /// <summary>What the server calls it; 0 until the room has been saved with it.</summary>
    public int inRoomID;

    public int modelID;
    public string itemName = "", instruction = "", iconPath = "";
    public int rarity, typeMainID, typeSubID, themeID, property, gorgeous;

    /// <summary>How high the next piece stands on it, in steps of its grid.</summary>
    [Authored] public int gridHeight;

    /// <summary>Its first cell.</summary>
    public Cell gridPosition;

    /// <summary>The columns and rows that it covers. A template is told as it faces the viewer.</summary>
    [Authored] public Cell dimensions;

    public int properLayer;

    /// <summary>Which of its cells carry another piece, row by row. For a wall: where the middle one takes pieces.</summary>
    [Authored] public bool[] stackPoints = [];

    /// <summary>For a wall: pieces that hang in the room stay when it comes.</summary>
    [Authored] public bool isFullWallItem;

    /// <summary>For a wall: the room looks outdoors.</summary>
    [Authored] public bool isOutDoorWall;

    [Authored(Optional = true)] public bool[] stackPointsWL = [], stackPointsWR = [];

    /// <summary>How high it stands on others.</summary>
    public int stackLayer;

    public ItemFace itemFace;
    public List<Item> aboveItem = [];

    [Authored(Optional = true)] public List<InteractPoint> interactPoints = [];

    [Authored(Optional = true)] public List<TriggerPoint> triggerPoints = [];

    public int ItemID;

    /// <summary>A record to turn and change; only the lists of other things are shared.</summary>
    public Item Clone()
    {
        var clone = (Item)MemberwiseClone();
        clone.stackPoints = [.. stackPoints];
        return clone;
    }

    /// <summary>Takes over what a wall's template says of its cells.</summary>
    public void ReceiveFromPrefab(Item prefab)
    {
        isFullWallItem = prefab.isFullWallItem;
        (stackPoints, stackPointsWL, stackPointsWR) = ([.. prefab.stackPoints], [.. prefab.stackPointsWL], [.. prefab.stackPointsWR]);
    }

    public void LoadSetting(FurniturePreset preset)
    {
        (modelID, itemName, instruction, rarity) = (preset.ID, preset.name, preset.instruction, preset.rarity);
        (typeMainID, typeSubID, themeID, property, gorgeous) = (preset.typeMain, preset.typeSub, preset.theme, preset.property, preset.gorgeous);
    }
}
