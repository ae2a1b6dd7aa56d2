using static Kelto.TutorialPresetType;
using Step = Kelto.TutorialProgress;

namespace Kelto;

// The spa. The companions only appear tired, and the tickets exist only during the tutorial.
public sealed partial class TutorialJustStartedControl
{
    const int Ticket = ConstData.RECOVER_FATIGUE_ITEM_ID, Tickets = 20, PointsOfTicket = ConstData.RECOVER_FATIGUE_POINTS, Tired = Sabrel.MostFatigue, SpaPlaces = 10;

    static Sabrel[] Travellers => [TutorialTools.GetSb(FirstUnit)!, TutorialTools.GetSb(SecondUnit)!];

    /// <summary>Lets the companions appear tired. When the player tries to start the next battle, the tutorial continues in the spa.</summary>
    void ShowTired()
    {
        foreach (var unit in Travellers) unit.SetGmControlFatigue(true, Tired);
        m_Progress = Step.Talk3_GoStageUI;
        Moments.m_onFatigue = () => Leave(Step.Talk4_GoToSpaImmediate);
        ShowAtHome(Spa1_OpenStage, null).Forget();
    }

    async Task GoToSpa()
    {
        Keep(Step.Talk4_GoToSpaImmediate);
        var nobody = Enumerable.Range(0, SpaPlaces).ToDictionary(static place => place, static _ => 0L);
        if (!await LoadUI.Cover(() => User.SpaNetwork.SpaSlotSet(nobody))) return;
        Show(Spa2_Fatigue, () => ButtonFunctionTools.OpenSpaScene(ChoosePlace));
    }

    void ChoosePlace()
    {
        m_Progress = Step.Talk5_Spa;
        Show(Spa3_FirstTimeSpa);
        Moments.m_onSpaSelectionUIOpen = () =>
        {
            m_Progress = Step.Talk6_SpaEmptySlot;
            Show(Spa4_SelectSb);
            Moments.m_onBackToSpaUI = ChooseWhomToRefresh;
        };
    }

    void ChooseWhomToRefresh()
    {
        m_Progress = Step.Talk7_SelectSb;
        User.ItemNetwork.SetGmControlTotalTicketAmount(Ticket, true, Tickets);
        Dialogs.m_resourcesUIControl.RefreshInfo();
        Show(Spa5_FindItemUI);
        Moments.m_onSpaUseItemUIOpen = () =>
        {
            m_Progress = Step.Talk8_UseItem;
            Show(Spa6_UsingItemUI);
            Moments.m_onSpaUseItemUIDone = Refresh;
        };
    }

    void Refresh(long id, int tickets)
    {
        var (items, units) = (User.ItemNetwork, User.SabrelNetwork.SabrelDict);
        units[id].SetGmControlFatigue(true, Math.Max(0, units[id].Fatigue - tickets * PointsOfTicket));
        // Keep enough tickets for both companions of the tutorial, whichever units the player refreshes first.
        var needed = Travellers.Sum(static unit => unit.Fatigue) / PointsOfTicket;
        items.SetGmControlTotalTicketAmount(Ticket, true, needed);
        if (needed > 0) return;
        Moments.m_onSpaUseItemUIDone = null;
        Keep(Step.Talk9_Done);
        Show(Spa7, () =>
        {
            items.SetGmControlTotalTicketAmount(Ticket, false, 0);
            foreach (var unit in units.Values) unit.SetGmControlFatigue(false, 0);
            Go(Step.Talk9_Done);
        });
    }
}
