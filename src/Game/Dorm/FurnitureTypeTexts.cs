namespace Kelto.DormScene;

public static class FurnitureTypeTexts
{
    /// <summary>
    /// IDs of the subtype names in the text table, in the order of <see cref="FurnitureTypeSub"/>. The ID is 0 if the name is in the code below instead of the
    /// table.
    /// </summary>
    static readonly int[] textIDs = [5116, 5114, 5102, 5103, 5104, 5105, 5106, 5107, 5108, 5109, 5110, 5111, 5112, 5101, 0, 0, 5115];

    extension(FurnitureTypeSub sort)
    {
        /// <summary>Name of the subtype, as the player sees it.</summary>
        public string Text => sort switch
        {
            FurnitureTypeSub.Removed1 => "成就",
            FurnitureTypeSub.Removed2 => "禮物",
            _ => SystemTextPreset.Instance.Find(textIDs[(int)sort])?.text ?? "",
        };
    }
}
