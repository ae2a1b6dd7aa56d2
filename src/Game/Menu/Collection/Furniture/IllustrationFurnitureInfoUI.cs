/*
 * Fills the panel beside the furniture list. ShowUI writes the texts at once, while the size of
 * the item arrives through a callback from the model view. HideUI removes the model and brings
 * back the hint.
 */
using Kelto.DormScene;

namespace Kelto.MainScene;

/// <summary>Details of a furniture item, with a model that the player can turn.</summary>
public sealed class IllustrationFurnitureInfoUI : Component
{
    const int FirstMainType = 5118;

    [Authored] public Button m_closeButton = null!;

    /// <summary><c>shown</c> is visible while an item is selected, <c>hint</c> while no item is selected.</summary>
    [Authored] public SceneObject shown = null!, hint = null!;
    [Authored] public FurnitureModelView figure = null!;
    [Authored] public SceneObject interactImageGO = null!, occupyGO = null!;
    [Authored] public Text nameText = null!, ownText = null!, themeText = null!, typeText = null!, gorgeousText = null!, occupyText = null!, introText = null!;

    public void ShowUI(FurniturePreset preset)
    {
        (shown.ActiveSelf, hint.ActiveSelf) = (true, false);
        (nameText.Value, introText.Value) = (preset.name, preset.instruction);
        // An item that is missing from the player's stock counts as 0, even if it was owned
        // earlier.
        ownText.Value = $"{Tools.GetSystemText(SystemText.OwnedQuantity)}: {User.DormNetwork.ItemOwned.GetValueOrDefault(preset.ID)}";
        themeText.Value = FurnitureThemePreset.Instance.Find(preset.theme)?.name ?? "無";
        typeText.Value = GetTypeName(preset);
        gorgeousText.Value = $"{preset.gorgeous}";
        interactImageGO.ActiveSelf = preset.interactable;
        figure.Show(preset, size =>
        {
            // Without a size, the element for the occupied space stays hidden.
            occupyGO.ActiveSelf = size is not null;
            occupyText.Value = $"{size?.X}X{size?.Y} 格";
        });
    }

    public void HideUI()
    {
        figure.Hide();
        (shown.ActiveSelf, hint.ActiveSelf) = (false, true);
    }

    /// <summary>
    /// Joins main type and subtype with a slash. The main types have consecutive system texts from
    /// FirstMainType on: value 1 gives 5118 - 1 + 1 = 5118, and value 2 gives 5119.
    /// </summary>
    static string GetTypeName(FurniturePreset preset)
        => $"{SystemTextPreset.Instance.Find(FirstMainType - 1 + (int)preset.typeMain)?.text}/{preset.typeSub.Text}";
}
