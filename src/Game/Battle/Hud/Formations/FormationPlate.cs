namespace Kelto.BattleScene;

/// <summary>Small panel with the icon and the name of a formation.</summary>
public sealed class FormationPlate : Component
{
    [Authored] public Image sign = null!;
    [Authored] public Text label = null!;

    readonly LatestLoad picture = new();
    FormationType type;

    public RectTransform Rect => Object.Rect;

    /// <summary>Shows the icon and the name of a formation.</summary>
    /// <param name="key">
    /// Each formation has several icons. This function selects one: it receives the formation's table row and returns the name of the sprite.
    /// </param>
    public void Show(FormationType formation, Func<FormationPreset, string> key)
    {
        Object.ActiveSelf = true;
        if (type == formation || FormationPreset.Instance.Find(type = formation) is not { } row) return;
        label.Value = row.name;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(key(row)), sprite => sign.Sprite = sprite).Forget();
    }
}
