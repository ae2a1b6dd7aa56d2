/*
 * Builds a new account in dependent steps: Begin sets the player record first, because later steps
 * read its ID, and fills the teams only once units exist, then derives the player's team lists
 * from them.
 */
namespace Server;

// Creates the initial state of a new account.
public sealed partial class Account
{
    const int InitialSpaSlots = 5;

    internal void Begin(int id, bool hasTutorial)
    {
        Player = new Player
        {
            ID = id, AccountID = id, PlayerCode = $"{id}", Level = 1, CreateTime = Now, ModifyTime = Now,
            ErrandSlotNumber = Tables.All<ErrandParaPreset>().First(row => row.paraName == "ErrandCountLimit").paraValue[0],
        };
        Player.QuestActivityUpdateTime = Now;
        Day = Today;
        // BeginRequest skips this call while Player.ID is 0, so a new account makes it here, after
        // the ID is set.
        UpdatePeriods();

        Give(Tables.All<Spoil>("StartGift"));
        if (!hasTutorial)
        {
            FinishTutorial(AllTutorialParts);
            foreach (var story in Tables.All<PlotPreset>().Where(story => story.IsFirstMeeting)) Stories.Finish(this, story);
        }
        AddFirstRoom();
        for (var slotIndex = 1; slotIndex <= InitialSpaSlots; slotIndex++) UnlockSpaSlot(slotIndex);
        // TeamIndex must equal the position in the list, because Team(index) looks teams up by
        // position.
        for (byte index = 0; index < ConstData.TEAM_AMOUNT; index++) Teams.Add(new Team { TeamIndex = index });
        foreach (var (slot, unit) in Units.Values.Take(ConstData.SLOT_AMOUNT).Index()) Teams[0][slot] = unit.ID;
        // First throws if there are no units, so at least one must have been added by now.
        Player.SecretaryID = Units.Keys.First();
        UpdateTeamLists();

        Send(SystemMail.Welcome);
        Send(SystemMail.Workshop);
    }

    internal void UnlockSpaSlot(int slot)
        => Spa[slot] = new SpaRoom { PlayerID = Player.ID, RoomIdx = slot, CreateTime = Now, UpdateTime = Now };

    /// <summary>Updates the lists of units in teams and of their battle strategies in the player's record.</summary>
    internal void UpdateTeamLists()
    {
        // A unit in several teams is listed once: members 5, 0, 7 and 7, 0, 0 give 5, 7.
        Player.TeamUsedSBs = [.. Teams.SelectMany(team => team.GetMembers()).Where(id => id != 0).Distinct()];
        Player.TeamAiStrategies = [.. Teams.SelectMany(team => team.GetAiStrategies())];
    }
}
