global using static Kelto.CommonServices;

namespace Kelto;

/// <summary>Short names for services that most files use. They need no <c>using</c> line.</summary>
public static partial class CommonServices
{
    public static SystemUI Dialogs => SystemUI.GetInstance()!;
}
