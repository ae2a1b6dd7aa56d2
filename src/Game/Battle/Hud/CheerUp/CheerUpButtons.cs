namespace Kelto.BattleScene;

/// <summary>Buttons for cheers, with which the team can support a unit. They are hidden until <see cref="InitCheerUpSkill"/> is called.</summary>
public sealed class CheerUpButtons : Component
{
    [Authored] public CheerUpCall[] calls = null!;
    [Authored] public TipUI detail = null!;

    /// <summary>Index of the button whose cheer the player has selected last, counted from 0.</summary>
    public int NowUsingCheerUpSkillIndex { get; private set; }

    /// <summary>Shows the buttons.</summary>
    /// <param name="skills">ID of each cheer; 0 for a button without a cheer.</param>
    /// <param name="used">True for each cheer that was already used in this battle.</param>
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

    /// <summary>Changes the state of the button for one cheer. Does nothing if there is no button with this index.</summary>
    public void SetCheerUpBtn(int cheerUpBtnIndex, CheerUpBtnState changeState)
    {
        if (cheerUpBtnIndex >= 0 && cheerUpBtnIndex < calls.Length) calls[cheerUpBtnIndex].State = changeState;
    }

    /// <summary>Selects a cheer after a tap on its button. A second tap on the same button cancels the selection.</summary>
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
