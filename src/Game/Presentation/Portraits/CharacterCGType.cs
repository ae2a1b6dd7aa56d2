namespace Kelto.AssetMenu;

/// <summary>Type of a unit's portrait: a static image or an animation.</summary>
public enum CharacterCGType
{
    Image = 0, Spine = 2,
}
