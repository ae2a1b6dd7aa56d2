namespace Kelto.BattleScene;

/// <summary>Icon and name of a formation.</summary>
public sealed class FormationPlate : Component
{
    [Authored] public Image sign = null!;
    [Authored] public Text label = null!;

    readonly LatestLoad picture = new();
    FormationType type;

    public RectTransform Rect => Object.Rect;

    /// <param name="key">Returns the name of the icon's sprite from the formation's table row.</param>
    public void Show(FormationType formation, Func<FormationPreset, string> key)
    {
        Object.ActiveSelf = true;
        if (type == formation || FormationPreset.Instance.Find(type = formation) is not { } row) return;
        label.Value = row.name;
        picture.Run(AddressableTools.LoadAssetSpriteAsync(key(row)), sprite => sign.Sprite = sprite).Forget();
    }
}
