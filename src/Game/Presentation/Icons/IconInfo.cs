namespace Kelto;

/// <summary>What the icon of a reward shows.</summary>
public class IconInfo
{
    public string name = "";
    public int rarity;
    public Sprite? rarityBg, icon;
    public string tip = "";
}
