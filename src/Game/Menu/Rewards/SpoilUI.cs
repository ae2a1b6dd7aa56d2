namespace Kelto;

/// <summary>Reveals rewards one after the other.</summary>
[Unbuilt]
public sealed class SpoilUI : UIView<SpoilUIControl>
{
    public enum SpoilGetType
    {
        Drop, Item,
    }
}
