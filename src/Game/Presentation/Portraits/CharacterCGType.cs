namespace Kelto.AssetMenu;

/// <summary>How a unit is pictured.</summary>
public enum CharacterCGType
{
    Image = 0, Spine = 2,
}
