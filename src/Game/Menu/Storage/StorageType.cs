namespace Kelto;

/// <summary>What a list of the storage shows.</summary>
public enum StorageType
{
    Character, Accessory, Items,
}
