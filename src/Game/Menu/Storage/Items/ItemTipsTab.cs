namespace Kelto;

/// <summary>Name of a stage in which the player can get the item.</summary>
public sealed class ItemTipsTab : Component
{
    [Authored] public Text t_tebName = null!;

    public void Show(int stage) => t_tebName.Value = StagePreset.Instance.Find(stage)?.name ?? $"{stage}";
}
