namespace Kelto.Editors.Rigs;

/// <summary>Data of a boss. Unlike the data of other units, it contains no values for the movement to the target.</summary>
public sealed class BossAssetMenu : CharacterBaseAssetMenu;
