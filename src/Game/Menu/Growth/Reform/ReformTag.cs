namespace Kelto.MainScene;

/// <summary>One of the permanent upgrades that the player can select in a reform step.</summary>
public sealed class ReformTag : Component
{
    [Authored] public Button toggle = null!;
    [Authored] public Image plate = null!, iconImage = null!;
    [Authored] public Text label = null!;

    /// <summary>Badge on the option that the unit has now.</summary>
    [Authored] public SceneObject currentBadge = null!;
    [Authored] public Sprite chosenSprite = null!, otherSprite = null!;

    readonly LatestLoad picture = new();

    public void Show(ReformContentsPreset row, bool isCurrent, Action choose)
    {
        currentBadge.ActiveSelf = isCurrent;
        label.Value = row.name;
        toggle.Clicked = choose;
        picture.Run(ReformContentsPreset.Instance.GetIconSprite(row.ID), sprite => iconImage.Sprite = sprite).Forget();
    }

    /// <summary>Shows the option without a reaction to taps.</summary>
    public void Show(ReformContentsPreset row, bool isChosen)
    {
        Show(row, isCurrent: false, static () => { });
        toggle.Interactable = false;
        SetChosen(isChosen);
    }

    public void SetChosen(bool isChosen)
        => (plate.Sprite, iconImage.Color) = (isChosen ? chosenSprite : otherSprite, isChosen ? Color.White : new Color(1, 1, 1, 0.6f));
}
