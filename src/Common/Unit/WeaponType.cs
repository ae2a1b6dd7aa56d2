namespace Kelto;

/// <summary>Fighting style of a unit. It decides movement, range and counter-attacks.</summary>
public enum WeaponType
{
    Null, Flail, Throw, Pole, Short, Heavy, Small, Siege, Magic, Hiderigami, HorsePython,
}
