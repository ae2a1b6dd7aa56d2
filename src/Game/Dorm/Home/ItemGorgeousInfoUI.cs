namespace Kelto.DormScene;

/// <summary>A kind of furniture, how beautiful it is, and how many of it there are in the room.</summary>
public sealed class ItemGorgeousInfoUI : Component
{
    const float MissingAlpha = 0.4f;

    [Authored] public FurniturePlate plate = null!;
    [Authored] public Text nameText = null!, gorgeousText = null!, quantityText = null!;
    [Authored] public Group looks = null!;

    public void SetUpUI(FurniturePreset preset, int quantity)
    {
        plate.Show(preset);
        (nameText.Value, gorgeousText.Value, quantityText.Value) = (preset.name, $"+{preset.gorgeous}", $"{quantity}");
        looks.Alpha = quantity > 0 ? 1 : MissingAlpha;
    }
}
