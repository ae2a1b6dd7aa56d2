namespace Kelto.DormScene;

public static class FurnitureKinds
{
    /// <summary>The texts of the sorts, 0 for those that no longer exist.</summary>
    static readonly int[] texts = [5116, 5114, 5102, 5103, 5104, 5105, 5106, 5107, 5108, 5109, 5110, 5111, 5112, 5101, 0, 0, 5115];

    extension(FurnitureTypeSub sort)
    {
        /// <summary>What players call it.</summary>
        public string Text => SystemTextPreset.Instance.Find(texts[(int)sort])?.text ?? "";
    }
}
