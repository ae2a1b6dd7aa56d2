namespace Kelto;

/// <summary>Type of a reward or price.</summary>
public enum SpoilType
{
    None, Currency, Sabrel, Accessory, Furniture, Item, System, Material, Strengthen, Present, Belongings, GiftPackage,
    Skin, Exp, SoulStone, Subscription, Pass, DontDistribute, PassExp, GachaPoint,
}
