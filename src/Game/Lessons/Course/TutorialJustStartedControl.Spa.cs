using static Kelto.TutorialPresetType;
using Step = Kelto.TutorialProgress;

namespace Kelto;

// Steps in the spa. The game shows the companions as tired and the player as having tickets, but the server's data does not change.
public sealed partial class TutorialJustStartedControl
{
    const int Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, Tickets = 20, PointsPerTicket = ConstData.RECOVER_FATIGUE_POINTS, Tired = Sabrel.MostFatigue, SpaSlots = 10;

    static Sabrel[] TutorialUnits => [TutorialTools.GetSb(FirstUnit)!, TutorialTools.GetSb(SecondUnit)!];

    /// <summary>Shows the companions as tired. When the player tries to start the next battle, the tutorial continues in the spa.</summary>
    void ShowTired()
    {
        foreach (var unit in TutorialUnits) unit.SetGmControlFatigue(true, Tired);
        m_Progress = Step.Talk3_GoStageUI;
        Events.m_onFatigue = () => FinishStep(Step.Talk4_GoToSpaImmediate);
        ShowPageOnMainScreen(Spa1_OpenStage, null).Forget();
    }

    async Task GoToSpa()
    {
        SaveStep(Step.Talk4_GoToSpaImmediate);
        var emptySlots = Enumerable.Range(0, SpaSlots).ToDictionary(static slot => slot, static _ => 0L);
        if (!await LoadUI.Cover(() => User.SpaNetwork.SpaSlotSet(emptySlots))) return;
        ShowPage(Spa2_Fatigue, () => ButtonFunctionTools.OpenSpaScene(ExplainSpa));
    }

    void ExplainSpa()
    {
        m_Progress = Step.Talk5_Spa;
        ShowPage(Spa3_FirstTimeSpa);
        Events.m_onSpaSelectionUIOpen = () =>
        {
            m_Progress = Step.Talk6_SpaEmptySlot;
            ShowPage(Spa4_SelectSb);
            Events.m_onBackToSpaUI = ExplainTickets;
        };
    }

    void ExplainTickets()
    {
        m_Progress = Step.Talk7_SelectSb;
        User.ItemNetwork.SetGmControlTotalTicketAmount(Ticket, true, Tickets);
        Dialogs.m_resourcesUIControl.RefreshInfo();
        ShowPage(Spa5_FindItemUI);
        Events.m_onSpaUseItemUIOpen = () =>
        {
            m_Progress = Step.Talk8_UseItem;
            ShowPage(Spa6_UsingItemUI);
            Events.m_onSpaUseItemUIDone = Refresh;
        };
    }

    void Refresh(long id, int tickets)
    {
        var (items, units) = (User.ItemNetwork, User.SabrelNetwork.SabrelDict);
        units[id].SetGmControlFatigue(true, Math.Max(0, units[id].Fatigue - tickets * PointsPerTicket));
        // Keep enough tickets for both companions of the tutorial, whichever companion the player refreshes first.
        var neededTickets = TutorialUnits.Sum(static unit => unit.Fatigue) / PointsPerTicket;
        items.SetGmControlTotalTicketAmount(Ticket, true, neededTickets);
        if (neededTickets > 0) return;
        Events.m_onSpaUseItemUIDone = null;
        SaveStep(Step.Talk9_Done);
        ShowPage(Spa7, () =>
        {
            items.SetGmControlTotalTicketAmount(Ticket, false, 0);
            foreach (var unit in units.Values) unit.SetGmControlFatigue(false, 0);
            StartStep(Step.Talk9_Done);
        });
    }
}
