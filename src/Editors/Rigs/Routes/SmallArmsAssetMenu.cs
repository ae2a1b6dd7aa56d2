namespace Kelto.Editor;

public sealed class SmallArmsAssetMenu : CharacterBaseAssetMenu
{
    public SmallArmsConfig smallArmsConfig = new();
}
