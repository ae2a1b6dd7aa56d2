namespace Kelto.MainScene;

/// <summary>The screen that opened the list of units.</summary>
public enum CallCharacterUI
{
    Main, Team, Dorm, Spa, Errand, Repair, Strengthen, Secretary, Reform, SkillStrengthen,
}
