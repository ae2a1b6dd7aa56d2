using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>Card of a unit that the player has received at random in the workshop.</summary>
public sealed class GachaResultItem : Component
{
    const float SecondsUntilUpgrade = 1;
    const float DropSeconds = 0.4f, FlareSeconds = 0.4f, FlareScale = 1.5f, DropHeight = 90, DropAngle = 8, DegreesPerSecond = 6;

    static readonly Vector2 wideName = new(210, 50), narrowName = new(160, 50);

    [Authored] public Image cardBackgroundImage = null!, weaponTypeIcon = null!, fiveElementIcon = null!, charUpgradIcon = null!;
    [Authored] public Image? cardImage;

    /// <summary>Large picture of the unit; only on the card that is used when a single unit was drawn.</summary>
    [Authored] public FullBodyPicture? fullPicture;
    [Authored] public Text? home, story;

    /// <summary>Frame in the colour of the unit's rarity. Null keeps the frame of the card.</summary>
    [Authored] public Image? cardFrame;

    [Authored] public SceneObject[] stars = null!;
    [Authored] public Text levelText = null!, levelValueText = null!, nameText = null!;
    [Authored] public SceneObject newText = null!, charUpgradeMask = null!;

    /// <summary>What the player gets for a unit that is already owned: a higher level limit, or a soul stone.</summary>
    [Authored] public Text charUpgradeText = null!;

    /// <summary>Light behind units with four and five stars.</summary>
    [Authored] public Image gachaLight = null!;

    /// <summary>The part of the card that falls into place and swings.</summary>
    [Authored] public Group fallingPart = null!;
    [Authored] public AudioClip dropSound = null!;

    Tween? upgrade;
    Vector3? lightSize;
    int status;

    /// <summary>
    /// Result of a workshop draw: a new unit, a higher level limit for a unit that the player already owns, or an item. The number in <c>eUpgradeChar1</c> to
    /// <c>eUpgradeChar4</c> is the new limit.
    /// </summary>
    public enum gachaStatus
    {
        eNewChar, eUpgradeChar1, eUpgradeChar2, eUpgradeChar3, eUpgradeChar4, eGetItem = 11,
    }

    /// <summary>Number of stars of the unit.</summary>
    public int Rarity { get; private set; }

    static GameUISystem Pictures => GameManager.GetInstance()!.UISystem;

    public async Task Show(ForgingResult result)
    {
        initItem();
        var row = SabrelPreset.Instance.DictID[result.SBID];
        (status, Rarity) = (result.Status, row.rarity);
        SetFiveElements(row);
        SetWeaponType(row);
        SetName(row.name);
        (levelText.Value, levelValueText.Value) = (Tools.GetSystemText(SystemText.Level), "1");
        SetStars(row.rarity);
        charUpgradeText.Value = status == (int)gachaStatus.eGetItem ? "魂石 +1" : $"等級上限 +{Sabrel.LevelsPerLimit}";
        await Task.WhenAll(SetArmoryIcon(row.ID), SetRarityBG(row), SetCharacterUpgradIcon(status, row));
    }

    public void Hide()
    {
        Object.ActiveSelf = gachaLight.Object.ActiveSelf = false;
        // Also cancel the sound of a card that has not fallen yet.
        Tweens.Stop(fallingPart);
    }

    public void initItem()
    {
        upgrade?.Stop();
        Object.ActiveSelf = true;
        newText.ActiveSelf = charUpgradeMask.ActiveSelf = false;
        SetStars(0);
    }

    /// <summary>Lets the card fall into its place.</summary>
    /// <param name="number">Position in the row of cards. The sound is softer for later cards.</param>
    /// <param name="delay">Time until the card falls, in seconds.</param>
    public void Drop(int number, float delay)
    {
        var rect = fallingPart.Object.Rect;
        fallingPart.Alpha = 0;
        var sound = new AudioSetting { clip = dropSound, volumeCorrectionRatio = 1f / (1 + number) };
        fallingPart.FadeTo(1, 0.1f).After(delay).Then(() => AudioController.Instance?.PlaySE(sound));
        rect.AnchoredPosition = new Vector2(0, DropHeight);
        rect.SlideTo(Vector2.Zero, DropSeconds / 2).With(Ease.InCubic).After(delay);
        rect.LocalAngles = new Vector3(0, 0, number % 2 == 0 ? DropAngle : -DropAngle);
        rect.TurnTo(Quaternion.Identity, DropSeconds).With(Ease.OutBack).After(delay);
        gachaLight.Alpha = 0;
        gachaLight.FadeTo(1, DropSeconds / 2).After(delay + DropSeconds / 2);
        var size = lightSize ??= gachaLight.Transform.LocalScale;
        gachaLight.Transform.LocalScale = size * FlareScale;
        gachaLight.Transform.ScaleTo(size, FlareSeconds).With(Ease.OutCubic).After(delay + DropSeconds / 2);
        SetItemStatus(status, delay);
    }

    public void SetStars(int rarity)
    {
        foreach (var (i, star) in stars.Index()) star.ActiveSelf = i < rarity;
    }

    public void SetFiveElements(SabrelPreset sbPreset) => fiveElementIcon.Sprite = Pictures.GetFiveElementSprite(sbPreset.Element);

    public void SetWeaponType(SabrelPreset sbPreset) => weaponTypeIcon.Sprite = Pictures.GetWeaponTypeSprite(sbPreset.Weapon);

    public async Task SetArmoryIcon(int sbPresetID)
    {
        cardImage?.Sprite = await SabrelPreset.Instance.GetArmoryIconSprite(sbPresetID);
        if (fullPicture is null) return;
        await fullPicture.Show(SabrelPreset.Instance.DictID[sbPresetID].cg);
        var details = IllustrationSabrelPreset.Instance.Find(sbPresetID);
        home?.Value = details?.holder ?? "";
        story?.Value = details?.history.Split('\n')[0] ?? "";
    }

    public async Task SetRarityBG(SabrelPreset sbPreset)
    {
        var art = Math.Max(sbPreset.rarity - 1, 1);
        cardBackgroundImage.Sprite = await AddressableTools.LoadAssetSpriteAsync($"UI_0018_00{art}_01");
        cardFrame?.Sprite = Pictures.GetCommonSprite($"UI_0018_00{art}_02");
        gachaLight.Object.ActiveSelf = sbPreset.rarity is 4 or 5;
        if (fullPicture is not null && gachaLight.Object.ActiveSelf) gachaLight.Sprite = await AddressableTools.LoadAssetSpriteAsync($"gacha_{sbPreset.rarity}star");
    }

    public async Task SetCharacterUpgradIcon(int pStatus, SabrelPreset sbPreset)
    {
        var key = pStatus == (int)gachaStatus.eGetItem ? $"item_{sbPreset.SoulStone}" : $"UI_0015_ex{pStatus}";
        charUpgradIcon.Sprite = await AddressableTools.LoadAssetSpriteAsync(key);
    }

    public void SetItemStatus(int pStatus, float delay)
    {
        newText.ActiveSelf = pStatus == (int)gachaStatus.eNewChar;
        if (pStatus != (int)gachaStatus.eNewChar) upgrade = new Sequence().Pause(delay + SecondsUntilUpgrade).Call(() => charUpgradeMask.ActiveSelf = true).For(this);
    }

    protected override void OnUpdate()
    {
        if (fullPicture is not null) gachaLight.Transform.LocalAngles += new Vector3(0, 0, DegreesPerSecond * Clock.Delta);
    }

    void SetName(string name)
    {
        nameText.Value = StorageTools.Shorten(name);
        if (fullPicture is not null) return;
        nameText.Rect.Size = name.Length < StorageTools.MaxNameLength ? wideName : narrowName;
        nameText.Align = name.Length < StorageTools.MaxNameLength ? Alignment.Center : Alignment.Left;
    }
}
