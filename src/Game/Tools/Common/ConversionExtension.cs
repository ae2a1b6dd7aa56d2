/*
 * Maps English element names to texts from Tools.GetSystemText; the two string methods use
 * separate keys, and the enum overload calls the second.
 */
namespace Kelto;

/// <summary>Returns the names of the five elements, as the player sees them.</summary>
public static class ConversionExtension
{
    /// <summary>
    /// The match is case-sensitive: "fire", null and unknown names give an empty string.
    /// </summary>
    public static string ToSystemText(this string? fiveElement) => fiveElement switch
    {
        "Metal" => Tools.GetSystemText(SystemText.Metal),
        "Wood" => Tools.GetSystemText(SystemText.Wood),
        "Earth" => Tools.GetSystemText(SystemText.Earth),
        "Water" => Tools.GetSystemText(SystemText.Water),
        "Fire" => Tools.GetSystemText(SystemText.Fire),
        _ => "",
    };

    public static string ToSystemText2(this string? fiveElement) => fiveElement switch
    {
        "Metal" => Tools.GetSystemText(SystemText.Metal_2),
        "Wood" => Tools.GetSystemText(SystemText.Wood_2),
        "Earth" => Tools.GetSystemText(SystemText.Earth_2),
        "Water" => Tools.GetSystemText(SystemText.Water_2),
        "Fire" => Tools.GetSystemText(SystemText.Fire_2),
        _ => "",
    };

    /// <summary>
    /// Works through the member's name, so renaming one that matches a case above would yield an
    /// empty text.
    /// </summary>
    public static string ToSystemText2(this FiveElements fiveElement) => fiveElement.ToString().ToSystemText2();
}
