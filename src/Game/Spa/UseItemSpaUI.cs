namespace Kelto;

/// <summary>Asks which item is to shorten a stay at the spa.</summary>
[Unbuilt]
public sealed class UseItemSpaUI : Component
{
    public void InitUI()
    {
    }
}
