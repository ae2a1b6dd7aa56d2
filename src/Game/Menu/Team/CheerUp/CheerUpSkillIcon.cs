namespace Kelto.MainScene;

/// <summary>One entry in the list of cheer-up skills. It shows why a skill cannot be selected. The first entry removes the current skill.</summary>
public sealed class CheerUpSkillIcon : Component
{
    const float DisabledAlpha = 0.32f;

    static readonly Color textColor = Color.Parse("#3a2c2a"), lockedTextColor = Color.Parse("#8a7a6c");

    [Authored] public Image Icon = null!;
    [Authored] public Text NameText = null!, limitText = null!;
    [Authored] public SceneObject selectGO = null!, usedTag = null!;
    [Authored] public Button button = null!;

    readonly LatestLoad picture = new();
    bool isLocked;

    /// <summary>The skill; null for the entry that removes the current skill.</summary>
    public CheerUpSkillPreset? SkillPreset { get; private set; }

    public Task<Sprite?> Picture => AddressableTools.LoadAssetSpriteAsync(SkillPreset?.icon ?? "UI_0027_01_04");

    public void SetPreset(CheerUpSkillPreset? row)
    {
        SkillPreset = row;
        NameText.Value = row?.name ?? "卸下";
        if (row is null) (Icon.Transform.LocalAngles, Icon.Rect.Size) = (new Vector3(0, 0, 45), new Vector2(84));
        picture.Run(Picture, sprite => Icon.Sprite = sprite).Forget();
    }

    /// <param name="limit">Text with the conditions that unlock the skill; empty if it is unlocked.</param>
    /// <param name="usedIn">Name of the other slot that already uses the skill; empty if there is none.</param>
    public void SetState(string limit, string usedIn)
    {
        isLocked = limit != "";
        limitText.Value = isLocked ? limit : usedIn;
        usedTag.ActiveSelf = !isLocked && usedIn != "";
        button.Interactable = limitText.Value == "";
        Icon.Alpha = button.Interactable ? 1 : DisabledAlpha;
        NameText.Color = isLocked ? lockedTextColor : textColor;
        SetSelect(false);
    }

    public void SetSelect(bool isActive)
    {
        selectGO.ActiveSelf = isActive;
    }
}
