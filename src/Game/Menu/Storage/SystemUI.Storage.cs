using Kelto.MainScene;

namespace Kelto;

public sealed partial class SystemUI
{
    [Authored] public ItemInfoBoxUIControl itemInfoBoxUIControl = null!;
    [Authored] public DismantlingCheckUI dismantlingCheckUI = null!;
}
