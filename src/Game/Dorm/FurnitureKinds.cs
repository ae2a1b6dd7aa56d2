namespace Kelto.DormScene;

public static class FurnitureKinds
{
    /// <summary>The texts of the sorts. What is given for something done has none in the table.</summary>
    static readonly int[] texts = [5116, 5114, 5102, 5103, 5104, 5105, 5106, 5107, 5108, 5109, 5110, 5111, 5112, 5101, 0, 0, 5115];

    extension(FurnitureTypeSub sort)
    {
        /// <summary>What players call it.</summary>
        public string Text => sort switch
        {
            FurnitureTypeSub.Removed1 => "成就",
            FurnitureTypeSub.Removed2 => "禮物",
            _ => SystemTextPreset.Instance.Find(texts[(int)sort])?.text ?? "",
        };
    }
}
