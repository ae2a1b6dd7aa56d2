namespace Kelto.BattleScene;

/// <summary>What the team can call out in this battle. The buttons stay away until somebody sets them up.</summary>
public sealed class CheerUpButtons : Component
{
    [Authored] public CheerUpCall[] calls = null!;
    [Authored] public TipUI detail = null!;

    /// <summary>The one that was chosen last.</summary>
    public int NowUsingCheerUpSkillIndex { get; private set; }

    /// <param name="skills">0 for an empty place.</param>
    /// <param name="used">Whether each was called out already.</param>
    public void InitCheerUpSkill(IReadOnlyList<int> skills, IReadOnlyList<bool> used)
    {
        Object.ActiveSelf = true;
        foreach (var (i, call) in calls.Index())
        {
            var row = CheerUpSkillPreset.Instance.Find(skills[i]);
            call.Show(row);
            SetCheerUpBtn(i, used[i] ? CheerUpBtnState.Done : CheerUpBtnState.CanUse);
            call.press.SetPressEvent(() => CheerUpBtnEvent(i), () =>
            {
                if (row is not null) detail.OpenTip(call.Object.Rect, row.name, row.tip);
            });
        }
    }

    /// <summary>Nothing happens before it is set up, as in most battles.</summary>
    public void SetCheerUpBtn(int cheerUpBtnIndex, CheerUpBtnState changeState)
    {
        if (cheerUpBtnIndex >= 0 && cheerUpBtnIndex < calls.Length) calls[cheerUpBtnIndex].State = changeState;
    }

    /// <summary>Only one of them is chosen; another tap takes that back.</summary>
    void CheerUpBtnEvent(int chosen)
    {
        if (calls[chosen].IsEmpty || calls[chosen].State == CheerUpBtnState.Done) return;
        AudioController.Instance?.PlayButtonClickSE();
        var isTakenBack = calls[chosen].State == CheerUpBtnState.Using;
        foreach (var call in calls.Where(static call => call.State == CheerUpBtnState.Using)) call.State = CheerUpBtnState.CanUse;
        if (isTakenBack)
        {
            if (BattleManager.GetInstance() is { IsChoosing: true } battle) battle.CancelRoundAction();
            return;
        }
        (NowUsingCheerUpSkillIndex, calls[chosen].State) = (chosen, CheerUpBtnState.Using);
    }
}
