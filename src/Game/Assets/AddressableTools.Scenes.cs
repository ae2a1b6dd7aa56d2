namespace Kelto;

public static partial class AddressableTools
{
    /// <summary>Ends what belongs to the scenes that are left.</summary>
    public static void ReleaseScene()
    {
        Release(ReleaseMode.Default);
    }
}
