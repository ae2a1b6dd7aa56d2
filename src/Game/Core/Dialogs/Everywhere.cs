global using static Kelto.Everywhere;

namespace Kelto;

/// <summary>Short names for services that most files use. They need no <c>using</c> line.</summary>
public static partial class Everywhere
{
    public static SystemUI Dialogs => SystemUI.GetInstance()!;
}
