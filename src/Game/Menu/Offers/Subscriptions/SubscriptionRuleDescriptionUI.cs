/*
 * Collects one rule entry per monthly card through Add, which SubscriptionUI.CreateItems calls,
 * and shows them when Open runs. The row list is created by the first Add.
 */
namespace Kelto.MainScene;

/// <summary>Window with the rules of all monthly cards.</summary>
public sealed class SubscriptionRuleDescriptionUI : Component
{
    const string BulletPoint = "<color=#c8442f><size=14>◆</size></color>　";

    [Authored] public Button m_closeButton = null!;
    [Authored] public SubscriptionRule m_template = null!;

    Rows<SubscriptionRule>? rules;

    public void Add(SubscriptionPreset row, Sprite? picture)
    {
        var rule = (rules ??= new Rows<SubscriptionRule>(m_template)).Add();
        (rule.title.Value, rule.picture.Sprite) = (row.name, picture);
        // Each line of the text gets its own bullet, so "a\nb" gives two bulleted lines and an
        // empty line still gets one.
        rule.rules.Value = string.Join('\n', row.rules.Split('\n').Select(static line => BulletPoint + line));
    }

    public void Open()
    {
        Object.ActiveSelf = true;
        m_closeButton.Clicked = () => Object.ActiveSelf = false;
    }
}
