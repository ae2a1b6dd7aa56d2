/*
 * Fills a team's tab from the saved team data and loads a portrait for each occupied slot. It only
 * displays; the owner of the tab reacts to the toggle and calls Show again after changes.
 */
namespace Kelto.MainScene;

/// <summary>Tab of one team, with the team's name, combat value and portraits.</summary>
public sealed class TeamTab : Component
{
    [Authored] public Toggle toggle = null!;
    [Authored] public Text teamName = null!, combatValue = null!;
    [Authored] public Image[] faces = null!;

    /// <summary>
    /// Each slot has its own loader, so loading one member's portrait does not cancel another's.
    /// </summary>
    readonly LatestLoad[] portraits = [.. Enumerable.Range(0, Team.MAX_MEMBER_COUNT).Select(static _ => new LatestLoad())];

    public void Show(int index, bool isCurrent)
    {
        var team = User.TeamNetwork.teamList[index];
        var power = Tools.GetTeamCombatValue(team);
        (teamName.Value, combatValue.Value) = (TeamNames.Get(index), power > 0 ? $"{power}" : "");
        teamName.Get<CropTextToFit>()!.RefreshText();
        foreach (var (slot, id) in team.GetMembers().Index())
        {
            var unit = User.SabrelNetwork.SabrelDict.GetValueOrDefault(id);
            faces[slot].Object.ActiveSelf = unit is not null;
            // Drops a pending load so that it cannot set a picture for a member who has left.
            if (unit is null) portraits[slot].Cancel();
            else portraits[slot].Run(AddressableTools.LoadAssetSpriteAsync(SabrelPreset.Instance.DictID[unit.PresetID].battle_SImage),
                sprite => faces[slot].Sprite = sprite).Forget();
        }
        // Set without raising Changed, whose handler would refresh the screen and call Show again.
        toggle.SetQuietly(isCurrent);
    }
}
