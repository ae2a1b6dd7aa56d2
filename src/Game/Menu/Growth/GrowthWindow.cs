/*
 * Fills one reusable dialog from a GrowthConfirmation: each Open replaces the texts, material rows
 * and button actions, and only the yes button runs the caller's callback.
 */
namespace Kelto.MainScene;

/// <summary>Confirmation dialog for an upgrade or its removal. It shows the items and coins that the player will spend.</summary>
public sealed class GrowthWindow : Component
{
    [Authored] public Text title = null!, content = null!, coins = null!;
    [Authored] public SceneObject change = null!, cost = null!, coinRow = null!;
    [Authored] public SoulSlot before = null!, after = null!;
    [Authored] public MaterialSlot material = null!;
    [Authored] public PublicButton yes = null!, no = null!;

    Rows<MaterialSlot>? materials;

    public void Open(GrowthConfirmation note, Action confirmed)
    {
        materials ??= new Rows<MaterialSlot>(material);
        (title.Value, content.Value) = (note.Title, note.Text);
        change.ActiveSelf = note.SoulStones is not null;
        if (note.SoulStones is { } souls)
        {
            before.Show(souls.Before);
            after.Show(souls.After);
        }
        MaterialSlot.Fill(materials, note.Materials, note.Quantities);
        // Fill clears the rows first, so the changes must be added after it. Both share one list,
        // and the cost area is hidden if that list stays empty.
        foreach (var (item, number) in note.Changes) materials.Add().ShowChange(item, number);
        cost.ActiveSelf = materials.Count > 0;
        coinRow.ActiveSelf = note.Coins > 0;
        var owned = Tools.GetCurrencyCount(Currency.Coin);
        coins.Value = $"{owned} → {owned - note.Coins}";
        no.SetBtnListener(Close);
        // The combined delegate closes the window first, so a callback that opens it again does
        // not have it closed afterwards.
        yes.SetBtnListener(Close + confirmed);
        Object.ActiveSelf = true;
    }

    public void Close() => Object.ActiveSelf = false;
}
