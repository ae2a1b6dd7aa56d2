namespace Kelto.MainScene;

/// <summary>From where the list of units was opened.</summary>
public enum CallCharacterUI
{
    Main, Team, Dorm, Spa, Errand, Repair, Strengthen, Secretary, Reform, SkillStrengthen,
}
