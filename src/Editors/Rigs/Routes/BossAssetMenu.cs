namespace Kelto.Editors.Rigs;

/// <summary>Has ways of its own, which no numbers tell.</summary>
public sealed class BossAssetMenu : CharacterBaseAssetMenu;
