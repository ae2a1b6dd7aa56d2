namespace Kelto.MainScene;

/// <summary>Button that selects one group of characters: companions with the same weapon type, or enemies of the same kind.</summary>
public sealed class IllustrationFilterTypeUI : Component
{
    [Authored] public Button m_btn = null!;
    [Authored] public Image typeIconImage = null!;
    [Authored] public Text typeText = null!;

    /// <summary>Badge that is displayed while the group has new entries.</summary>
    [Authored] public SceneObject newGO = null!;

    public void SetupUI(string name, Sprite? icon, Action clickAction)
    {
        (typeText.Value, typeIconImage.Sprite, m_btn.Clicked) = (name, icon, clickAction);
        typeIconImage.Object.ActiveSelf = icon is not null;
    }
}
