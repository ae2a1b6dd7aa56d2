namespace Kelto.Editors.Rigs;

/// <summary>Data of a boss. Its route to the target is not defined by values.</summary>
public sealed class BossAssetMenu : CharacterBaseAssetMenu;
