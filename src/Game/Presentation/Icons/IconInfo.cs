namespace Kelto;

/// <summary>Name, images and description for the icon of a reward.</summary>
public class IconInfo
{
    public string name = "";
    public int rarity;
    public Sprite? rarityBg, icon;
    public string tip = "";
}
