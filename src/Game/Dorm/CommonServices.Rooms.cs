using Kelto.DormScene;

namespace Kelto;

public static partial class CommonServices
{
    /// <summary>The manager of the dormitory. Use it only while the dormitory scene is open.</summary>
    public static DormManager Rooms => DormManager.GetInstance()!;
}
