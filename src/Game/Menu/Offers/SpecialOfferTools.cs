namespace Kelto;

/// <summary>Whether anything waits among the special offers.</summary>
[Unbuilt]
public static class SpecialOfferTools
{
    public static bool Any() => false;
}
