using static Kelto.Pharagraphs;

namespace Kelto;

public sealed partial class TalkUI
{
    /// <summary>The player's team: its leader and four members. Units that already have a role in the story do not speak the lines for team members.</summary>
    readonly SabrelPreset?[] nowSabrelPreset = new SabrelPreset?[Team.MAX_MEMBER_COUNT];

    readonly SabrelPreset?[] curTeammateActors = new SabrelPreset?[Team.MAX_MEMBER_COUNT];
    List<SabrelPreset> curAvailableMembers = [];

    /// <summary>Team member who speaks the current line (null if there is none), and the index of its character slot (-1 if there is none).</summary>
    SabrelPreset? curTeamActorPreset;
    int curActorIndex = -1;

    /// <summary>Returns the version of the current line for the unit's personality; null if there is none.</summary>
    public TalkContentPreset? GetPersonalityContent(SabrelPreset i_unit)
    {
        var node = m_nowParagraph!;
        return TalkContentPreset.Instance.Find(i_unit.personality switch
        {
            nameof(Personality.Gentle) => node.gentleID, nameof(Personality.Energy) => node.energyID, nameof(Personality.Natural) => node.naturalID,
            nameof(Personality.Indifferent) => node.indifferentID, nameof(Personality.Arrogant) => node.arrogantID, _ => 0,
        });
    }

    void LoadTeam()
    {
        Array.Clear(nowSabrelPreset);
        if (UserNetwork.GetInstance() is { TeamNetwork: { teamList.Length: > 0 } teams } user)
            foreach (var (i, id) in teams.CurrentTeam.GetMembers().Index())
                nowSabrelPreset[i] = SabrelPreset.Instance.Find(user.SabrelNetwork.SabrelDict.GetValueOrDefault(id)?.PresetID ?? 0);
        var storyCharacters = PlotTools.GetCgNames(plotAssetMenu!);
        curAvailableMembers = [.. nowSabrelPreset.OfType<SabrelPreset>().Where(unit => !storyCharacters.Exists(name => name.StartsWith(unit.cg, StringComparison.Ordinal)))];
    }

    /// <summary>Sets the characters of a line. Character slots that are reserved for the player's team receive available team members.</summary>
    void AssignTeamMembers(Pharagraphs node)
    {
        for (var i = 0; i < curParagraphsActorCGs.Length; i++) curParagraphsActorCGs[i] = PlotTools.GetCgName(node, i);
        (curTeamActorPreset, curActorIndex) = (null, -1);
        Array.Clear(curTeammateActors);
        if (curAvailableMembers.Count == 0) return;

        TeamMateTalk[] teamMates = [node.AteamMateTalk, node.BteamMateTalk, node.CteamMateTalk, node.DteamMateTalk, node.EteamMateTalk];
        var teamSlots = teamMates.Index().Where(static entry => entry.Item != TeamMateTalk.NoTeamMate).ToList();
        foreach (var (slot, member) in teamSlots)
            if (nowSabrelPreset[(int)member - 1] is { } unit && curAvailableMembers.Contains(unit)) Assign(slot, unit);
        foreach (var (slot, _) in teamSlots)
            if (curTeammateActors[slot] is null && curAvailableMembers.Find(unit => !curParagraphsActorCGs.Contains(unit.cg)) is { } other)
                Assign(slot, other);
    }

    void Assign(int slot, SabrelPreset unit) => (curParagraphsActorCGs[slot], curTeammateActors[slot]) = (unit.cg, unit);

    /// <summary>Selects the speaker: the team member in this character slot (A to E), or the first team member in the scene.</summary>
    void SetTeamActor(char i_place)
    {
        if (curAvailableMembers.Count == 0 || i_place is < 'A' or > 'E') return;
        curActorIndex = curTeammateActors[i_place - 'A'] is null ? Array.FindIndex(curTeammateActors, static unit => unit is not null) : i_place - 'A';
        curTeamActorPreset = curActorIndex < 0 ? null : curTeammateActors[curActorIndex];
    }
}
