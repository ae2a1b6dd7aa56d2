/*
 * Connects the shared controls to callbacks and holds no entries itself. PortraitPage adds one
 * button per group, then hands over the sort rules and fills the list as its source. Choosing a
 * rule or a direction updates the controls here first and then calls the page, which sorts the
 * cards.
 */
namespace Kelto.MainScene;

/// <summary>UI elements that the pages of companions and enemies share: the list, the group buttons and the sort buttons.</summary>
public sealed class PortraitFrame : Component
{
    const float InactiveAlpha = 0.45f;

    [Authored] public ScrollView scroll = null!;
    [Authored] public RecycledList list = null!;

    /// <summary>Template for the buttons that select a weapon type (for companions) or a kind of enemy.</summary>
    [Authored] public IllustrationFilterTypeUI typeBtnPrefab = null!;
    [Authored] public ButtonGroupHandler kinds = null!;

    [Authored] public Button m_btnSortRule = null!, m_btnLeft = null!, m_btnRight = null!, m_btnClose = null!;
    [Authored] public Text sortBtnText = null!;
    [Authored] public SceneObject sortGroupGO = null!;
    [Authored] public Button[] m_sortBtnList = [];

    Rows<IllustrationFilterTypeUI>? charTypeList;

    /// <summary>
    /// Returns the new button so that the page can later switch its badge. The row list is created
    /// with the first group.
    /// </summary>
    public IllustrationFilterTypeUI AddKind(Enum kind, string name, Sprite? icon, Action select)
    {
        charTypeList ??= new(typeBtnPrefab);
        var button = charTypeList.Add();
        button.Object.Name = $"{kind}";
        button.SetupUI(name, icon, select);
        return button;
    }

    public void SetSortRules(IEnumerable<string> names, Action<int> sort, Action<bool> directionChanged)
    {
        // Zip stops at the shorter side, so a name without a button is left out. The index is what
        // the page receives as the number of the rule.
        foreach (var (rule, (name, button)) in names.Zip(m_sortBtnList).Index())
        {
            // The page starts with rule 0, so its name is the first label.
            if (rule == 0) sortBtnText.Value = name;
            button.GetBelow<Text>()!.Value = name;
            button.Clicked = () =>
            {
                sortBtnText.Value = name;
                sortGroupGO.ActiveSelf = false;
                sort(rule);
            };
        }
        m_btnSortRule.Clicked = () => sortGroupGO.ActiveSelf = true;
        m_btnClose.Clicked = () => sortGroupGO.ActiveSelf = false;
        m_btnLeft.Clicked = () => Turn(true);
        m_btnRight.Clicked = () => Turn(false);
        // Only sets the icons, without calling directionChanged, because the page already starts
        // in increasing order.
        ShowDirection(true);

        void Turn(bool isIncrease)
        {
            ShowDirection(isIncrease);
            directionChanged(isIncrease);
        }
    }

    /// <summary>
    /// The left icon stands for increasing order; the icon of the inactive direction is dimmed.
    /// </summary>
    void ShowDirection(bool isIncrease)
    {
        m_btnLeft.Object.Child("Icon")!.Get<Image>()!.Alpha = isIncrease ? 1 : InactiveAlpha;
        m_btnRight.Object.Child("Icon")!.Get<Image>()!.Alpha = isIncrease ? InactiveAlpha : 1;
    }
}
