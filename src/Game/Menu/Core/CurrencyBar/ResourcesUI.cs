/*
 * Builds the currency counters by copying two templates into this object and filling in their
 * icon, amount and buttons. Add records each copy in a list, so that RemoveAllResourceObjs can
 * destroy them together. Initialize must run first, because it hides the templates and the bar.
 */
namespace Kelto.ShopScene;

/// <summary>The counters in the bar with the player's currencies.</summary>
public sealed class ResourcesUI : UIView<ResourcesUIControl>
{
    const float MarginWithoutPlus = 24;

    [Authored] public ResourcesUI_Obj m_objTemplate = null!;
    [Authored] public RiseStoneUI_Obj m_riseStoneTemplate = null!;

    readonly List<SceneObject> counters = [];

    public override void Initialize(SceneObject? setRootUI, ResourcesUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        m_objTemplate.Object.ActiveSelf = m_riseStoneTemplate.Object.ActiveSelf = false;
        Hide(false);
    }

    public ResourcesUI_Obj AddResourceObj(Sprite? i_icon, int i_count, Action? i_clickButtonAction, Action? i_clickPlusButtonAction)
    {
        var counter = Add(m_objTemplate);
        counter.m_icon.Sprite = i_icon;
        counter.m_text.Value = $"{i_count}";
        counter.m_button.Clicked = i_clickButtonAction;
        counter.m_plusButton.Clicked = i_clickPlusButtonAction;
        counter.m_plusButton.Object.ActiveSelf = i_clickPlusButtonAction is not null;
        // Without a plus button, the text may extend further right, up to this margin.
        if (i_clickPlusButtonAction is null) counter.m_text.Rect.InsetMax = new Vector2(-MarginWithoutPlus, 0);
        // Widen the counter for large amounts.
        var (plate, amount) = (counter.Object.Rect, counter.m_text);
        // InsetMax.X is negative here, so subtracting it adds the right margin: 40 + 100 + 24
        // gives 164. A smaller sum keeps the template's width.
        plate.Width = MathF.Max(plate.Width, amount.Rect.InsetMin.X + amount.PreferredWidth - amount.Rect.InsetMax.X);
        return counter;
    }

    public void AddRiseStoneObj(Action i_clickButtonAction) => Add(m_riseStoneTemplate).m_button.Clicked = i_clickButtonAction;

    public void RemoveAllResourceObjs()
    {
        foreach (var part in counters) part.Destroy();
        counters.Clear();
    }

    T Add<T>(T template) where T : Component
    {
        var part = template.Object.Copy(Object);
        // The templates are inactive, so a copy must be switched on to appear.
        part.ActiveSelf = true;
        counters.Add(part);
        return part.Get<T>()!;
    }
}
