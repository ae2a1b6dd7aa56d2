namespace Kelto;

/// <summary>A stage where an item can be got.</summary>
public sealed class ItemTipsTab : Component
{
    [Authored] public Text t_tebName = null!;

    public void Show(int stage) => t_tebName.Value = StagePreset.Instance.Find(stage)?.name ?? $"{stage}";
}
