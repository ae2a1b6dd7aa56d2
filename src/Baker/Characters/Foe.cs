namespace Baker.Characters;

/// <summary>Moves in its own way, and mostly carries no weapon that one could take from it.</summary>
sealed class Foe : Look
{
    protected override string Voice => Figure;

    public IEnumerable<KeyValuePair<string, object>> MakeRecords()
    {
        yield return new(Key, ToRecord(Figure, Animator ?? Figure));
    }
}
