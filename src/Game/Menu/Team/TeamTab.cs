namespace Kelto.MainScene;

/// <summary>One of the six teams, with its name and strength.</summary>
public sealed class TeamTab : Component
{
    [Authored] public Toggle toggle = null!;
    [Authored] public Text teamName = null!, combatValue = null!;
    [Authored] public SceneObject editing = null!;

    public void Show(int index, bool isCurrent)
    {
        (teamName.Value, editing.ActiveSelf) = (TeamNames.Of(index), isCurrent);
        combatValue.Value = $"{Tools.GetTeamCombatValue(UserNetwork.GetInstance()!.TeamNetwork.teamList[index])}";
        toggle.SetQuietly(isCurrent);
    }
}
