using System.Globalization;

namespace Launcher;

/// <summary>The options from the command line.</summary>
sealed class Options
{
    public const string Help = """
        MistyRoad [--scene NAME] [--size 1280x720]
                  [--player FOLDER]                            as somebody else, who is kept in that folder
                  [--enter]                                    goes to the main screen by itself, says how long it takes and quits
                  [--tour]                                     goes on to a battle and to the other places before it does
        MistyRoad --screens NAME… [--size 1280x720] [--to FOLDER] [--quality 0]   saves a picture of each screen as a new player, in the lowest (0) to the highest (2) graphics quality
        MistyRoad --list                                            names the screens
        """;

    public const string Title = "LoginScene";

    public string Scene { get; private set; } = Title;

    /// <summary>Size of the window, in pixels. If it is null, the window fits the screen.</summary>
    public (int Width, int Height)? Size { get; private set; }

    public bool Enters { get; private set; }

    public bool Tours { get; private set; }

    /// <summary>Folder with the data of the player; null for the default player of this computer.</summary>
    public string? Player { get; private set; }

    public List<string> Screens { get; } = [];

    public string Folder { get; private set; } = "";

    /// <summary>Graphics quality of the pictures, from 0 (low) to 2 (high). Null keeps the player's setting.</summary>
    public int? QualityLevel { get; private set; }

    public bool ListsScreens { get; private set; }

    /// <summary>Reads the command line. Returns null if the arguments are invalid.</summary>
    public static Options? Read(string[] arguments)
    {
        var options = new Options();
        var rest = new Queue<string>(arguments);
        while (rest.TryDequeue(out var name))
        {
            switch (name)
            {
                case "--list": options.ListsScreens = true; continue;
                case "--scene" when rest.TryDequeue(out var scene): options.Scene = scene; continue;
                case "--to" when rest.TryDequeue(out var folder): options.Folder = folder; continue;
                case "--player" when rest.TryDequeue(out var player): options.Player = Path.TrimEndingDirectorySeparator(Path.GetFullPath(player)); continue;
                case "--enter": options.Enters = true; continue;
                case "--tour": options.Enters = options.Tours = true; continue;
                case "--quality" when rest.TryDequeue(out var level) && level is "0" or "1" or "2": options.QualityLevel = level[0] - '0'; continue;
                case "--size" when rest.TryDequeue(out var size) && ReadSize(size) is { } pixels: options.Size = pixels; continue;
                case "--screens":
                    while (rest.TryPeek(out var next) && !next.StartsWith('-')) options.Screens.Add(rest.Dequeue());
                    if (options.Screens.Count > 0) continue;
                    break;
            }
            return null;
        }
        // Most pictures need a new account, which would replace the account in the player's folder. So --screens and --player cannot be combined.
        return options.Screens.Count > 0 && options.Player is not null ? null : options;
    }

    static (int, int)? ReadSize(string text)
        => text.Split('x') is [var width, var height]
            && int.TryParse(width, NumberStyles.None, CultureInfo.InvariantCulture, out var w)
            && int.TryParse(height, NumberStyles.None, CultureInfo.InvariantCulture, out var h)
            && w is > 0 and <= 8192 && h is > 0 and <= 8192
            ? (w, h) : null;
}
