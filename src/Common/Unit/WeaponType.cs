namespace Kelto;

/// <summary>How a unit fights; it decides movement, range and counter-attacks.</summary>
public enum WeaponType
{
    Null, Flail, Throw, Pole, Short, Heavy, Small, Siege, Magic, Hiderigami, HorsePython,
}
