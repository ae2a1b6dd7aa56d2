namespace Kelto;

/// <summary>Names the pictures ("btn_a") and templates ("CharacterSlot.prefab") of a room that are to be at hand without waiting, see <see cref="GameUISystem"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class AtHandAttribute(params string[] keys) : Attribute
{
    public string[] Keys => keys;
}
