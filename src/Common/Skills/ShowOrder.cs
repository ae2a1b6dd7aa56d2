namespace Kelto;

/// <summary>Whether an effect is shown as a changed attribute or as a state.</summary>
public enum ShowOrder
{
    Attribute, AbnormalState,
}
