/*
 * Runs the wardrobe of one unit. Open stores the unit's ID, sets the toggles and hands over to
 * Select, through which each later change of tab, skin or equipment passes as well. Select
 * rebuilds the slot list, then fills the texts and icon, then shows the portrait or the model. The
 * state is the unit ID, the selected skin and the toggles; what is equipped is read anew from the
 * network data each time. Initialize must run before Open, because it creates the slot rows that
 * Select clears.
 */
namespace Kelto.MainScene;

/// <summary>The wardrobe: a list of the unit's skins, and a preview of the selected one.</summary>
public sealed class SkinUI : UIView<SkinUIControl>
{
    [Authored] public Button returnButton = null!;
    [Authored] public Toggle battle = null!, dorm = null!, cg = null!, model = null!;
    [Authored] public SkinSlot skinSlot = null!;
    [Authored] public FullBodyPicture picture = null!;
    [Authored] public FigureView figure = null!;
    [Authored] public Image iconBg = null!, icon = null!;
    [Authored] public Text title = null!, content = null!;

    readonly LatestLoad introduction = new();
    readonly TalkLineBase line = new();
    Rows<SkinSlot>? slots;
    long id;
    /// <summary>
    /// The previewed skin, which may differ from the equipped one and need not be owned.
    /// </summary>
    int selectedSkinID;

    Sabrel Unit => User.SabrelNetwork.SabrelDict[id];

    SabrelPreset Row => SabrelPreset.Instance.DictID[Unit.PresetID];

    bool IsBattle => battle.IsOn;

    /// <summary>
    /// A unit wears two skins at once: index 0 of Skin is for battle, index 1 for the dormitory.
    /// </summary>
    int EquippedSkinID => Unit.Skin[IsBattle ? 0 : 1];

    public override void Initialize(SceneObject? setRootUI, SkinUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        slots = new Rows<SkinSlot>(skinSlot);
        // IsBattle reads only this toggle, so its change is enough to rebuild the list for either
        // tab. The new tab starts with the skin that is equipped there, not with the last preview.
        battle.Changed = _ => Select(EquippedSkinID);
        cg.Changed = _ => ShowPortraitOrModel();
    }

    public void Open(long sbID, Action leave)
    {
        id = sbID;
        returnButton.Clicked = leave;
        battle.SetQuietly(true);
        dorm.SetQuietly(false);
        cg.SetQuietly(true);
        model.SetQuietly(false);
        // Comes after the toggles are set, since it reads both battle and cg.
        Select(EquippedSkinID);
    }

    public override void Hide(bool FadeOut, float duration = alphaSpeed, Action? completeAction = null)
    {
        figure.Hide();
        base.Hide(FadeOut, duration, completeAction);
    }

    /// <summary>Selects a skin and shows its preview. 0 is the default skin.</summary>
    void Select(int skinID)
    {
        selectedSkinID = skinID;
        var skins = SkinPreset.Instance.FindAll(Unit.PresetID);
        slots!.Clear();
        // The default skin has no row among the found skins, so 0 is put in front: battle skins 11
        // and 12 give slots 0, 11, 12. Being equipped is tested before being owned, so the worn
        // skin gets Wearing and not Equip.
        foreach (var skin in (int[])[0, .. (IsBattle ? SkinPreset.Instance.FindBattleSkin(skins) : SkinPreset.Instance.FindDormSkin(skins)).Select(static row => row.ID)])
            slots.Add().SetupUI(Row, skin, skin == EquippedSkinID ? SkinSlot.Mode.Wearing : IsOwned(skin) ? SkinSlot.Mode.Equip
                : SkinSlot.Mode.HowToGet, skin == selectedSkinID, () => Select(skin), () => Use(skin).Forget());
        // This tab contains only the default skin: also list the skins of the other tab.
        if (slots.Count == 1)
            foreach (var skin in IsBattle ? SkinPreset.Instance.FindDormSkin(skins) : SkinPreset.Instance.FindBattleSkin(skins))
                slots.Add().SetupUI(Row, skin.ID, SkinSlot.Mode.InOtherTab, isSelected: false, () => SelectInOtherTab(skin.ID), static () => { });
        SetupSkinInfo(SkinPreset.Instance.Find(skinID));
        ShowPortraitOrModel();
    }

    void SelectInOtherTab(int skinID)
    {
        // Kept in a local because IsBattle changes as soon as the battle toggle is set. Both
        // toggles must be switched before Select, which filters the skins by tab.
        var wasBattle = IsBattle;
        battle.SetQuietly(!wasBattle);
        dorm.SetQuietly(wasBattle);
        Select(skinID);
    }

    /// <summary>Equips a skin. If the player does not own it, opens the shop that sells it.</summary>
    async Task Use(int skinID)
    {
        if (!IsOwned(skinID))
        {
            // Registered before the shop opens, so that the way back leads to this unit with its
            // wardrobe open.
            ButtonFunctionTools.ReopenUnitPageOnReturn(id, inWardrobe: true);
            ButtonFunctionTools.OpenShopUI(ShopPreset.Dresses, null);
        }
        else if (await LoadUI.Cover(() => User.SabrelNetwork.EquipSkin(id, IsBattle, skinID)) is not null && IsVisible())
        {
            // Reached only if the request gave a result and the wardrobe is still visible after
            // the wait. Selecting again rebuilds the slots, which moves the Wearing mark to the
            // new skin.
            Select(skinID);
            PlaySkinVoice(skinID);
        }
    }

    /// <summary>Plays the unit's voice line about a skin, if there is one.</summary>
    void PlaySkinVoice(int skinID)
    {
        // Without a line the left side is null, which differs from any ID, even 0, so the method
        // returns here too.
        if (TalkLinePreset.Instance.GetTalkLinePreset(Unit.PresetID, TalkLineScene.Armory, TalkLineState.Null, TalkLineRelationShip.General)?.skin != skinID)
            return;
        line.LoadCharacterLinePlot(Unit.PresetID, TalkLineScene.Armory, TalkLineState.Null, TalkLineRelationShip.General);
        line.PlayRandomVoice(null, bStopOthers: true, bCanbebreak: true);
    }

    /// <summary>
    /// For the default skin there is no row: null takes the text, icon and rarity 1 from the
    /// fallbacks.
    /// </summary>
    void SetupSkinInfo(SkinPreset? skin)
    {
        title.Value = skin?.skinName ?? "Origin";
        content.Value = skin?.introduction ?? Row.skinIntroduction;
        iconBg.Sprite = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(skin?.rarity ?? 1);
        introduction.Run(AddressableTools.LoadAssetSpriteAsync(skin?.skin_SImage ?? Row.skin_SImage), sprite => icon.Sprite = sprite).Forget();
    }

    /// <summary>
    /// Exactly one of the two previews is active. While the portrait is on, the figure is given
    /// null instead of a model name.
    /// </summary>
    void ShowPortraitOrModel()
    {
        var skin = SkinPreset.Instance.Find(selectedSkinID);
        picture.Object.ActiveSelf = cg.IsOn;
        if (cg.IsOn) picture.Show(skin?.cg ?? Row.cg).Forget();
        figure.Object.ActiveSelf = !cg.IsOn;
        figure.Show(cg.IsOn ? null : Tools.GetCurrentSkinAssetMenuName(Unit.PresetID, selectedSkinID, IsBattle), isHome: !IsBattle).Forget();
    }

    /// <summary>
    /// The default skin counts as owned without an entry in OwnedSkins.
    /// </summary>
    static bool IsOwned(int skinID) => skinID == 0 || User.ItemNetwork.OwnedSkins.Contains(skinID);
}
