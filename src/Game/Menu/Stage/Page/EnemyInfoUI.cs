/*
 * Fills the info box for one enemy and opens it beside the tapped icon. OpenUI sets the texts and
 * sprites, starts loading the strategy icon, assigns the buttons, and then activates and places
 * the box. Closing only deactivates the object, so the next call can fill it again.
 */
namespace Kelto.MainScene;

/// <summary>Info box with the attributes of an enemy. It opens beside the enemy's icon.</summary>
public sealed class EnemyInfoUI : Component
{
    [Authored] public RectTransform m_bg = null!;
    [Authored] public Image m_imgType = null!, m_imgFiveElement = null!;
    [Authored] public Text m_textName = null!, m_textLevel = null!, m_textTypeFiveElement = null!, names = null!, values = null!;
    [Authored] public Button m_btnAiStrategy = null!, m_btnCloseInfo = null!;

    readonly LatestLoad strategy = new();

    /// <param name="tip">Shows the description of the enemy's strategy when the player taps its icon.</param>
    public void OpenUI(RectTransform alignTarget, EnemyInfoData data, TipUI tip)
    {
        var (row, pictures) = (data.Row, GameManager.GetInstance()!.UISystem);
        var (element, weapon) = (row.Element, row.Weapon);
        (m_textName.Value, m_textLevel.Value) = (row.name, $"Lv. {data.Level}");
        (m_imgFiveElement.Sprite, m_imgType.Sprite) = (pictures.GetFiveElementSprite(element), pictures.GetWeaponTypeSprite(weapon));
        m_textTypeFiveElement.Value = $"{element.ToSystemText2()}/{WeaponTypePreset.Instance.GetText(weapon)}";
        names.Value = string.Join('\n', new[] { SystemText.MaxHp, SystemText.Attack, SystemText.Defence, SystemText.Critical, SystemText.AtkDistance, SystemText.Weight }.Select(Tools.GetSystemText));
        // The lines must keep the order of the names above. The first four values are scaled to
        // the enemy's level; distance and weight come straight from the row. Round takes halves to
        // the even number, so 2.5 shows as 2.
        values.Value = $"{data.GetAttribute(row.hp)}\n{data.GetAttribute(row.atk)}\n{data.GetAttribute(row.def)}\n{data.GetAttribute(row.cri)}\n{MathF.Round(row.rng)}\n{row.weight}";

        // The box opens without waiting for this icon.
        strategy.Run(ResourceTools.GetAiStretegySprite(data.Strategy, true), sprite => m_btnAiStrategy.Get<Image>()!.Sprite = sprite).Forget();
        // Without a row for the strategy, the tip opens with empty texts.
        var strategyRow = AiStrategyPreset.Instance.Find((int)data.Strategy);
        m_btnAiStrategy.Clicked = () => tip.OpenTip(m_btnAiStrategy.Rect, strategyRow?.text ?? "", strategyRow?.shortDescription ?? "");
        m_btnCloseInfo.Clicked = () => Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        TipUI.PlaceBeside(m_bg, alignTarget);
    }
}
