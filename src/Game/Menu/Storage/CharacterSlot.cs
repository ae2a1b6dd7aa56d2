namespace Kelto;

/// <summary>The card of a unit.</summary>
[Unbuilt]
public sealed class CharacterSlot : Component;
