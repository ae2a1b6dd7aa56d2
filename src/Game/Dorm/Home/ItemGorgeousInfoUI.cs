namespace Kelto.DormScene;

/// <summary>A furniture item with its beauty and its quantity in the room. It is dimmed if the quantity is 0.</summary>
public sealed class ItemGorgeousInfoUI : Component
{
    const float MissingAlpha = 0.4f;

    [Authored] public FurnitureIcon furnitureIcon = null!;
    [Authored] public Text nameText = null!, gorgeousText = null!, quantityText = null!;
    [Authored] public Group content = null!;

    public void SetUpUI(FurniturePreset preset, int quantity)
    {
        furnitureIcon.Show(preset);
        (nameText.Value, gorgeousText.Value, quantityText.Value) = (preset.name, $"+{preset.gorgeous}", $"{quantity}");
        content.Alpha = quantity > 0 ? 1 : MissingAlpha;
    }
}
