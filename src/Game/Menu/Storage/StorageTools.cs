namespace Kelto;

static class StorageTools
{
    const int MostLetters = 5;

    /// <summary>A name as it fits below a card.</summary>
    public static string Shorten(string name) => name.Length > MostLetters ? name[..(MostLetters - 1)] + ".." : name;
}
