using Kelto.DormScene;

namespace Kelto;

public static partial class Everywhere
{
    /// <summary>The dormitory, while the player is there.</summary>
    public static DormManager Rooms => DormManager.GetInstance()!;
}
