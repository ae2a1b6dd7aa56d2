namespace RTE.CharacterEditor;

/// <summary>One of the four steps of the character editor, with the sections of the page that it shows.</summary>
/// <param name="IsAtHome">True for the dormitory, false for battles.</param>
/// <param name="HasLooks">True if the step edits a single skin; false if its values apply to all skins of the character.</param>
public sealed record CharacterMode(string Name, bool IsAtHome, bool HasLooks, params string[] Sections)
{
    /// <summary>True if the list also contains models for which no character exists yet, so that the author can create one.</summary>
    public bool TakesNewcomers => !IsAtHome && !HasLooks;

    public static readonly CharacterMode[] All =
    [
        new("基本角色", IsAtHome: false, HasLooks: false, "Weapons", "Battle", "Room", "Springs", "Route"),
        new("完整角色", IsAtHome: false, HasLooks: true, "Colors", "Weapons"),
        new("宿舍基本角色", IsAtHome: true, HasLooks: false, "Dorm", "Springs"),
        new("宿舍完整角色", IsAtHome: true, HasLooks: true, "Colors"),
    ];
}
