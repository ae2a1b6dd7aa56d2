/*
 * Fills one overview row from a unit and folds its list of descriptions in and out. Show builds
 * the icons and the description lines from one filtered list, then connects the button and closes
 * the list through Open. Whether the list is open is kept only in details.ActiveSelf.
 */
namespace Kelto.BattleScene;

/// <summary>Row for one unit with the icons of its status effects. A tap opens a list with their descriptions.</summary>
public sealed class BattleBuffInfoUI : Component
{
    const int maxBuffDisplay = 12;
    const float TurnSeconds = 0.2f;

    [Authored] public Button infoButton = null!;
    [Authored] public Text charLevel = null!, charName = null!;
    [Authored] public Image charIcon = null!, charElements = null!, charType = null!, rim = null!;
    [Authored] public BattleInfoUIBuffShelf shelf = null!;
    [Authored] public RectTransform arrow = null!;
    [Authored] public SceneObject details = null!;
    [Authored] public BattleInfoUIBuffSection line = null!;

    /// <summary>Sprites for the frame around the portrait. Index 0 is for the player's units, index 1 for the enemies.</summary>
    [Authored] public Sprite[] rims = null!;

    Rows<BattleInfoUIBuffSection>? lines;

    public void Show(Character unit)
    {
        var (pictures, buffs) = (GameManager.GetInstance()!.UISystem, unit.FindAllBuff(static buff => buff.Preset.icon != ""));
        (charLevel.Value, charName.Value, charIcon.Sprite) = ($"Lv. {unit.Attr.Level}", unit.Name, unit.Appearance.AssetInfo?.battleSImage);
        (charElements.Sprite, charType.Sprite) = (pictures.GetFiveElementSprite(unit.FiveElements), pictures.GetWeaponTypeSprite(unit.WeaponType));
        rim.Sprite = rims[unit.Faction == Faction.Sabrel ? 0 : 1];
        // Must come before SetBuffs, which divides the icons into pages of this size: 13 effects
        // give (13 + 11) / 12 = 2 pages.
        shelf.Init(maxBuffDisplay);
        shelf.SetBuffs(buffs);
        (lines ??= new Rows<BattleInfoUIBuffSection>(line)).Clear();
        // Lines keep the order of the unit's list, while the shelf moves permanent effects to the
        // end.
        foreach (var buff in buffs) lines.Add().Show(buff);

        arrow.Object.ActiveSelf = infoButton.Interactable = buffs.Count > 0;
        // Reads the state at each tap, so taps alternate between open and closed.
        infoButton.Clicked = () => Open(!details.ActiveSelf, TurnSeconds);
        Open(false, 0);
    }

    void Open(bool isOpen, float seconds)
    {
        details.ActiveSelf = isOpen;
        arrow.TurnTo(Angles.AroundAxis(Vector3.UnitZ, isOpen ? 0 : 180), seconds);
    }
}
