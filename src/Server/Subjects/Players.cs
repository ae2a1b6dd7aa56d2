/*
 * Changes the player's name, introduction and secretary, records tutorial progress and redeems
 * serial numbers. Register ties each operation name to a handler, which checks the request,
 * updates the account and often counts a quest event. Rename and ChangeIntroduction measure text
 * with Width, and Rename also asks IsForbidden. Most invalid requests end in a Rejection, but a
 * blank or forbidden name gets a normal response without IsModify.
 */
namespace Server;

/// <summary>Answers requests about the player's profile, the tutorial and serial numbers.</summary>
static class Players
{
    /// <summary>Parts of the tutorial that the client reports. The server itself sets the others.</summary>
    const int ReportedParts = (int)TutorialFlag.Stage104 - 1 | (int)TutorialFlag.Wound;

    public static void Register(Operations all) => all
        .Add<ModifyNameMessage>("player/modifyplayername", Rename)
        .Add<UpdateSelfIntroductionReq>("player/updateselfintroduction", ChangeIntroduction)
        .Add<ChangeSecretaryReq>("player/changesecretary", ChangeSecretary)
        .Add<TutorialRequest>("tutorial/savetutorial", SaveTutorial)
        .Add<TutorialQuestRequest>("Tutorial/TutorialQuest", ReportTutorialQuest)
        .Add<string>("misc/SerialNumber", RedeemSerialNumber);

    static ModifyNameResponseMessage Rename(Account account, ModifyNameMessage request)
    {
        // The length is checked first and leads to a rejection. The next check only leaves
        // IsModify unset, and the old name stays.
        if (Width(request.PlayerName) > Player.LongestName) throw new Rejection(PlayerName_Too_Long);
        if (string.IsNullOrWhiteSpace(request.PlayerName) || IsForbidden(account, request.PlayerName)) return new ModifyNameResponseMessage();
        account.Player.Name = request.PlayerName;
        return new ModifyNameResponseMessage { IsModify = true };
    }

    static UpdateSelfIntroductionRsp ChangeIntroduction(Account account, UpdateSelfIntroductionReq request)
    {
        if (Width(request.Content) > Player.LongestIntroduction) throw new Rejection(Parameter_Error);
        account.Player.SelfIntroduction = request.Content;
        account.Count(QuestCompleteType.Player_SelfIntroduction);
        return new UpdateSelfIntroductionRsp();
    }

    static ChangeSecretaryRsp ChangeSecretary(Account account, ChangeSecretaryReq request)
    {
        // The ID comes from the unit found in the account, not directly from the request.
        account.Player.SecretaryID = account.Unit(request.SBID).ID;
        account.Count(QuestCompleteType.Change_Secretary);
        return new ChangeSecretaryRsp();
    }

    static TutorialResponse SaveTutorial(Account account, TutorialRequest request)
    {
        // A single bit outside ReportedParts rejects the whole request, so a client cannot report
        // parts that the server sets itself. Zero would report nothing, and negative values are
        // refused as well.
        if (request.TutorialStatus <= 0 || (request.TutorialStatus & ~ReportedParts) != 0) throw new Rejection(TutorialState_Not_Defined);
        account.FinishTutorial((TutorialFlag)request.TutorialStatus);
        return new TutorialResponse { TutorialStatus = account.Player.TutorialStatus };
    }

    static TutorialQuestResponse ReportTutorialQuest(Account account, TutorialQuestRequest request)
    {
        // The event is chosen before Count runs, so an unknown type is rejected without being
        // counted.
        account.Count(request.TutorialQuestType switch
        {
            TutorialQuestEnum.OpenHelp => QuestCompleteType.Open_Help,
            TutorialQuestEnum.OpenBattleInfo => QuestCompleteType.Open_BattleInfo,
            TutorialQuestEnum.BattleForm => QuestCompleteType.Battle_Form,
            TutorialQuestEnum.BattleSetAI => QuestCompleteType.Battle_SetAI,
            _ => throw new Rejection(Parameter_Error),
        });
        return new TutorialQuestResponse { TutorialStatus = account.Player.TutorialStatus };
    }

    /// <summary>Sends the gifts of a serial number by mail. Each player can use a number once.</summary>
    static SerialNumberRes RedeemSerialNumber(Account account, string number)
    {
        // Spaces around the number and its case do not matter.
        var found = Array.Find(account.Tables.All<SerialNumber>(), row => row.Number.Equals(number.Trim(), StringComparison.OrdinalIgnoreCase))
            ?? throw new Rejection(Misc_SerialNumber_Error);
        // The spelling from the table is compared and stored, not the player's. Otherwise "abc"
        // and "ABC" could each be redeemed.
        if (account.SerialNumbers.Contains(found.Number)) throw new Rejection(Misc_Repeatedly_Received);
        account.SerialNumbers.Add(found.Number);
        account.Send(SystemMail.SerialNumber, found.Gifts);
        return new SerialNumberRes();
    }

    /// <summary>
    /// Measures text in columns: characters from 0x4E00 on, such as Chinese ones, count 2 and those
    /// below count 1. "Ab中" has a width of 4. An emoji stored as two UTF-16 units counts 4.
    /// </summary>
    static int Width(string text) => text.Sum(letter => letter >= 0x4E00 ? 2 : 1);

    /// <summary>
    /// Rows with empty text are skipped because every string contains the empty string, and one
    /// such row would forbid all names. The comparison with the banned words is case-sensitive.
    /// </summary>
    static bool IsForbidden(Account account, string name)
        => Array.Exists(account.Tables.All<BannedWordsPreset>(), row => row.Text != "" && name.Contains(row.Text, StringComparison.Ordinal))
            || BannedWordsPreset.Instance.StringContainIrregularChar(name) || BannedWordsPreset.Instance.StringContainsEmoji(name);
}
