namespace Kelto.AssetMenu;

/// <summary>How a unit is pictured: by a still picture or by one that moves.</summary>
public enum CharacterCGType
{
    Image = 0, Spine = 2,
}
