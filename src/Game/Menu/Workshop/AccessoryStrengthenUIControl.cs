namespace Kelto.MainScene;

/// <summary>Makes an accessory stronger with others.</summary>
[Unbuilt]
public abstract class AccessoryStrengthenUIControl : UIControl
{
    public static AccessoryStrengthenUIControl? GetInstance() => null;
}
