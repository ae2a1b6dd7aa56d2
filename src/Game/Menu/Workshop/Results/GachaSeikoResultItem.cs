namespace Kelto.MainScene;

/// <summary>The card of an accessory that was just made.</summary>
public sealed class GachaSeikoResultItem : Component
{
    const int Rare = 4;
    const float AppearSeconds = 0.2f, DegreesPerSecond = 6;

    [Authored] public Image rarityImage = null!;
    [Authored("Card")] public Image cardImage = null!;
    [Authored("Lock")] public Image lockImage = null!;
    [Authored("FiveElement")] public Image fiveElementIcon = null!;
    [Authored("Level")] public Text levelText = null!;
    [Authored("NameBG/Text")] public Text nameText = null!;
    [Authored] public SceneObject[] stars = null!;

    /// <summary>Shines behind what is rare; one for four stars, one for five.</summary>
    [Authored] public Image light = null!;
    [Authored] public Sprite rareLight = null!, rarestLight = null!;
    [Authored] public AudioClip sound = null!;

    public AccessoryPreset? preset;

    public async Task UpdateAllState(int PresetID)
    {
        preset = AccessoryPreset.Instance.Find(PresetID);
        await SetAccessoryImage(PresetID);
        SetLevel(0);
        SetName(preset?.name ?? "");
    }

    /// <param name="presetID">Its row in the table; 0 for an empty plate.</param>
    public async Task SetAccessoryImage(int presetID)
    {
        if (presetID == 0)
        {
            cardImage.Sprite = await AddressableTools.LoadAssetSpriteAsync("UI_0013_17_00");
            return;
        }
        var pictures = GameManager.GetInstance()!.UISystem;
        var row = AccessoryPreset.Instance.DictID[presetID];
        fiveElementIcon.Sprite = pictures.GetAccessoryFEIconSprite(row.fiveElements);
        rarityImage.Sprite = pictures.GetItemSlotRarityBGSprite(row.rarity);
        light.Sprite = row.rarity > Rare ? rarestLight : rareLight;
        foreach (var (i, star) in stars.Index()) star.ActiveSelf = i < row.rarity;
        cardImage.Sprite = await AccessoryPreset.Instance.GetIconSprite(presetID);
    }

    /// <param name="level">As it is kept: the first is 0.</param>
    public void SetLevel(int level) => levelText.Value = $"{Tools.GetSystemText(SystemText.Level)}{level + 1}";

    public void SetName(string name) => nameText.Value = StorageTools.Shorten(name);

    public void Hide() => Object.ActiveSelf = light.Object.ActiveSelf = false;

    /// <param name="number">Each of several is softer than the last.</param>
    public void Appear(int number)
    {
        Object.ActiveSelf = true;
        light.Object.ActiveSelf = preset?.rarity >= Rare;
        var size = Transform.LocalScale;
        Transform.LocalScale = size * 0.7f;
        Transform.ScaleTo(size, AppearSeconds).With(Ease.OutBack);
        AudioController.Instance?.PlaySE(new AudioSetting { clip = sound, volumeCorrectionRatio = 1f / (1 + number) });
    }

    protected override void OnUpdate() => light.Transform.LocalAngles += new Vector3(0, 0, DegreesPerSecond * Clock.Delta);
}
