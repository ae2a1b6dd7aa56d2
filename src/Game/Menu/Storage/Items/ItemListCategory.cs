namespace Kelto.MainScene;

/// <summary>Categories of the item list. Each has its own tab.</summary>
public enum ItemListCategory
{
    StrengthenMaterials, Present, Skin, Belongings, Others, All,
}
