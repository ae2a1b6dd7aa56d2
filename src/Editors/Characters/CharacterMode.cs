namespace RTE.CharacterEditor;

/// <summary>One of the steps in which somebody is made, with the sections of her page that belong to it.</summary>
/// <param name="IsAtHome">Whether she is seen in the dormitory, rather than in battles.</param>
/// <param name="HasLooks">Whether each of her looks is worked on by itself, rather than what all of them have.</param>
public sealed record CharacterMode(string Name, bool IsAtHome, bool HasLooks, params string[] Sections)
{
    /// <summary>Whoever is drawn is first told how to fight.</summary>
    public bool TakesNewcomers => !IsAtHome && !HasLooks;

    public static readonly CharacterMode[] All =
    [
        new("基本角色", IsAtHome: false, HasLooks: false, "Weapons", "Battle", "Room", "Springs", "Route"),
        new("完整角色", IsAtHome: false, HasLooks: true, "Colors", "Weapons"),
        new("宿舍基本角色", IsAtHome: true, HasLooks: false, "Dorm", "Springs"),
        new("宿舍完整角色", IsAtHome: true, HasLooks: true, "Colors"),
    ];
}
