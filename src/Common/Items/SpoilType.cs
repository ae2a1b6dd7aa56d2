namespace Kelto;

/// <summary>The kind of thing that a reward or a price names.</summary>
public enum SpoilType
{
    None, Currency, Sabrel, Accessory, Furniture, Item, System, Material, Strengthen, Present, Belongings, GiftPackage,
    Skin, Exp, SoulStone, Subscription, Pass, DontDistribute, PassExp, GachaPoint,
}
