using Kelto;

namespace Baker.Characters;

/// <summary>Moves in its own way, and carries no weapon that one could take from it.</summary>
sealed class Foe
{
    public string Key { get; set; } = "";

    public string Figure { get; set; } = "";

    public WeaponType Fights { get; set; }

    /// <summary>The room that it takes.</summary>
    public float Radius { get; set; }

    public float Height { get; set; }

    public IEnumerable<KeyValuePair<string, object>> MakeRecords()
    {
        var cylinder = new { center = FormattableString.Invariant($"0 {Height / 2} 0"), radius = Radius, height = Height };
        yield return new(Key, new Look(Figure, Fights) { Animator = Figure, Cylinder = cylinder }.ToRecord());
    }
}
