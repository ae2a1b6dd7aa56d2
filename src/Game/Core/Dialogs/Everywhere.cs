global using static Kelto.Everywhere;

namespace Kelto;

/// <summary>What nearly all speak with, by a short name.</summary>
public static partial class Everywhere
{
    public static SystemUI Dialogs => SystemUI.GetInstance()!;
}
