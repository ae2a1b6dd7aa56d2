/*
 * Shows a slot's number with its unit's face, or a faded seal when empty; SelectedUnitsBar first
 * shows each slot empty, then fills those of selected units.
 */
namespace Kelto.MainScene;

/// <summary>Numbered slot for a selected unit.</summary>
public sealed class SelectedUnitSlot : Component
{
    [Authored] public Image face = null!, seal = null!;
    [Authored] public Text number = null!;

    readonly LatestLoad picture = new();

    public void Show(int slotNumber, Sabrel? unit)
    {
        number.Value = $"{slotNumber}";
        seal.Alpha = unit is null ? 0.45f : 1;
        face.Enabled = unit is not null;
        // Show can run again while an earlier face is loading, so an empty slot cancels that load.
        if (unit is null) picture.Cancel();
        else picture.Run(SabrelPreset.Instance.GetSmallIconSprite(unit.PresetID), sprite => face.Sprite = sprite).Forget();
    }
}
