namespace Kelto;

/// <summary>Lists the sprites ("btn_a") and templates ("CharacterSlot.prefab") of a feature that <see cref="GameUISystem"/> preloads.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PreloadAttribute(params string[] keys) : Attribute
{
    public string[] Keys => keys;
}
