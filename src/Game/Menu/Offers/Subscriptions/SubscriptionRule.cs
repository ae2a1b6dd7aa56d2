/*
 * Holds the title, rules and picture that SubscriptionRuleDescriptionUI.Add fills for one card.
 */
namespace Kelto.MainScene;

public sealed class SubscriptionRule : Component
{
    [Authored] public Text title = null!, rules = null!;
    [Authored] public Image picture = null!;
}
