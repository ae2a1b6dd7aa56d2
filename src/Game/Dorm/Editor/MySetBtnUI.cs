namespace Kelto.DormScene;

/// <summary>A slot for a furniture layout that the player has saved.</summary>
public sealed class MySetBtnUI : Component
{
    [Authored] public Button button = null!;

    /// <summary>Visible if the slot contains a layout.</summary>
    [Authored] public SceneObject savedSlot = null!;

    /// <summary>Visible if the slot is empty.</summary>
    [Authored] public SceneObject emptySlot = null!;
    [Authored] public SceneObject freeText = null!, plus = null!, removeMark = null!;
    [Authored] public Text fileIndex = null!, freeIndex = null!, mySetName = null!;

    /// <summary>Shows a slot.</summary>
    /// <param name="name">Name that the player has given the layout; null for an empty slot.</param>
    public void SetupUI(int index, string? name, MySetMode mode, Action choose)
    {
        (button.Clicked, button.Interactable) = (choose, name is not null || mode != MySetMode.Remove);
        (savedSlot.ActiveSelf, emptySlot.ActiveSelf) = (name is not null, name is null);
        fileIndex.Value = freeIndex.Value = $"記錄 {index}";
        mySetName.Value = mode == MySetMode.Save ? $"{name} +" : name ?? "";
        (freeText.ActiveSelf, plus.ActiveSelf, removeMark.ActiveSelf) = (mode != MySetMode.Save, mode == MySetMode.Save, mode == MySetMode.Remove);
    }
}
