namespace Kelto.MainScene;

/// <summary>A cheer-up skill on its tray, with what keeps the player from choosing it; or the way to take none.</summary>
public sealed class CheerUpSkillIcon : Component
{
    const float WeakAlpha = 0.32f;

    static readonly Color ink = Color.Parse("#3a2c2a"), weakInk = Color.Parse("#8a7a6c");

    [Authored] public Image Icon = null!;
    [Authored] public Text NameText = null!, limitText = null!;
    [Authored] public SceneObject selectGO = null!, usedTag = null!;
    [Authored] public Button button = null!;

    readonly Latest picture = new();
    bool isLocked;

    /// <summary>Null for none.</summary>
    public CheerUpSkillPreset? SkillPreset { get; private set; }

    public Task<Sprite?> Picture => AddressableTools.LoadAssetSpriteAsync(SkillPreset?.icon ?? "UI_0027_01_04");

    public void SetPreset(CheerUpSkillPreset? row)
    {
        SkillPreset = row;
        NameText.Value = row?.name ?? "卸下";
        if (row is null) (Icon.Transform.LocalAngles, Icon.Rect.Size) = (new Vector3(0, 0, 45), new Vector2(84));
        picture.Take(Picture, sprite => Icon.Sprite = sprite).Forget();
    }

    /// <param name="limit">What is missing to unlock it; empty where nothing is.</param>
    /// <param name="usedIn">Another place of the team where it is in use already.</param>
    public void SetState(string limit, string usedIn)
    {
        isLocked = limit != "";
        limitText.Value = isLocked ? limit : usedIn;
        usedTag.ActiveSelf = !isLocked && usedIn != "";
        button.Interactable = limitText.Value == "";
        Icon.Alpha = button.Interactable ? 1 : WeakAlpha;
        NameText.Color = isLocked ? weakInk : ink;
        SetSelect(false);
    }

    public void SetSelect(bool isActive)
    {
        selectGO.ActiveSelf = isActive;
    }
}
