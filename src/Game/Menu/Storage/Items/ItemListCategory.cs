namespace Kelto.MainScene;

/// <summary>The pages of the list of items.</summary>
public enum ItemListCategory
{
    StrengthenMaterials, Present, Skin, Belongings, Others, All,
}
