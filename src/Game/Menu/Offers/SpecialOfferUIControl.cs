namespace Kelto;

/// <summary>What can be had for a time.</summary>
[Unbuilt]
public abstract class SpecialOfferUIControl : UIControl
{
    public static SpecialOfferUIControl? GetInstance() => null;

    public abstract Task Init();

    public abstract void SetTab(SpecialOfferUI.Tab i_tab);
}
