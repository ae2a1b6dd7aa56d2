namespace Kelto.MainScene;

/// <summary>One of the six teams, with its name and strength.</summary>
public sealed class TeamTab : Component
{
    [Authored] public Toggle toggle = null!;
    [Authored] public Text teamName = null!, powerTitle = null!, combatValue = null!;
    [Authored] public SceneObject editing = null!;

    public void Show(int index, bool isCurrent)
    {
        (teamName.Value, editing.ActiveSelf) = (TeamNames.Of(index), isCurrent);
        var power = Tools.GetTeamCombatValue(UserNetwork.GetInstance()!.TeamNetwork.teamList[index]);
        (powerTitle.Value, combatValue.Value) = power > 0 ? ("戰力:", $"{power}") : ("還沒有人", "");
        toggle.SetQuietly(isCurrent);
    }
}
