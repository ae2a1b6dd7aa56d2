/*
 * Holds the ticket dialog that SpaUIControl opens for a resting unit.
 */
namespace Kelto;

public sealed partial class SystemUI
{
    [Authored] public UseItemSpaUI useItemSpaUI = null!;
}
