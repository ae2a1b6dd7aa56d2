/*
 * Gives furniture subtypes their display names, from fixed texts or the system text table.
 */
using Kelto.DormScene;

namespace Kelto;

public static class FurnitureTexts
{
    /// <summary>
    /// Indexed by the enum's numeric value, so the order matters: value 0 gives 5116, value 13
    /// gives 5101.
    /// </summary>
    static readonly int[] sorts = [5116, 5114, 5102, 5103, 5104, 5105, 5106, 5107, 5108, 5109, 5110, 5111, 5112, 5101];

    extension(FurnitureTypeSub sort)
    {
        /// <summary>What players call that sort of furniture.</summary>
        public string GetName() => sort switch
        {
            FurnitureTypeSub.Removed1 => "成就",
            FurnitureTypeSub.Removed2 => "禮物",
            FurnitureTypeSub.Corridor => Tools.GetSystemText((SystemText)5115),
            _ => Tools.GetSystemText((SystemText)sorts[(int)sort]),
        };
    }
}
