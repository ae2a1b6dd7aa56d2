namespace Baker.Characters;

/// <summary>An enemy. If its definition names no animations, it uses those with the name of its model.</summary>
sealed class Foe : Look
{
    protected override string Voice => Figure;

    public IEnumerable<KeyValuePair<string, object>> MakeRecords()
    {
        yield return new(Key, ToRecord(Figure, Animator ?? Figure));
    }
}
