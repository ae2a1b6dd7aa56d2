/*
 * Tells the frame that the lists share which list is showing.
 */
namespace Kelto;

public enum StorageType
{
    Character, Accessory, Items,
}
