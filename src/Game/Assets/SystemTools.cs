namespace Kelto;

/// <summary>Helpers of the game as a whole.</summary>
[Unbuilt]
public static partial class SystemTools
{
    const string DefaultPlayerName = "旅人";

    public static string GetPlayerName(bool i_fillEmpty) => i_fillEmpty ? DefaultPlayerName : "";
}
