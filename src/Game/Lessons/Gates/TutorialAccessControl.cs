using Gate = Kelto.TutorialAccessType;

namespace Kelto;

/// <summary>Unlocks functions for a new player step by step. Code that creates a button for such a function must call <see cref="InitBlocker"/>.</summary>
public sealed class TutorialAccessControl : Component
{
    /// <summary>ID of the first stage that unlocks functions after the tutorial.</summary>
    const int FirstUnlockingStage = 116;

    /// <summary>ID of the second stage that unlocks functions after the tutorial.</summary>
    const int SecondUnlockingStage = 133;

    public TutorialAccessInitType m_InitType;

    /// <summary>Material for the buttons of locked functions.</summary>
    [Authored] public Material m_greyScaleMat = null!;

    /// <summary>
    /// Objects that block the buttons of each locked function. A function stays in this dictionary even if its buttons are destroyed, because its entry shows
    /// that the player has seen the locked function.
    /// </summary>
    readonly Dictionary<Gate, List<TutorialAccessBlocker>> m_blockerDict = [];

    public void Init()
    {
        m_InitType = TutorialAccessInitType.Default;
        m_blockerDict.Clear();
    }

    public bool HasAccess(Gate i_type) => m_InitType switch
    {
        TutorialAccessInitType.FullAccess => true,
        TutorialAccessInitType.NoAccess => false,
        _ => GetUnlockingStage(i_type) is { } stage ? HasPassStage(stage) : HasPassSpa(),
    };

    /// <summary>Covers a button until its function is unlocked. Does nothing if the function is already unlocked.</summary>
    /// <param name="i_image">Image of the button. It turns grey.</param>
    /// <param name="i_uiObjs">Other graphics that turn grey with the button.</param>
    public void InitBlocker(Gate i_type, SceneObject i_go, Image i_image, params List<Graphic> i_uiObjs)
    {
        if (HasAccess(i_type)) return;
        if (!m_blockerDict.TryGetValue(i_type, out var blockers)) m_blockerDict[i_type] = blockers = [];
        if (blockers.Exists(blocker => blocker.m_image == i_image)) return;
        blockers.RemoveAll(static blocker => !blocker.IsOriginalButtonExist());
        var added = new SceneObject(i_go.Name + "_blocker", i_go).Add<TutorialAccessBlocker>();
        added.Object.Layer = i_go.Layer;
        added.Init(i_image, i_uiObjs, m_greyScaleMat, () => OnAccessDenied(i_type));
        blockers.Add(added);
    }

    /// <summary>Tells the player how to unlock the function.</summary>
    public void OnAccessDenied(Gate i_type)
        => Dialogs.OpenDialogMini(GetUnlockingStage(i_type) is { } stage ? PassStageMessage(stage) : PassTutorialMessage());

    /// <summary>
    /// Unlocks the functions that the player has earned, and shows a message with their names. <paramref name="i_done"/> runs after the message.
    /// </summary>
    public void TryGrantAccess(Action? i_done = null)
    {
        // If a stage unlocks several functions, the message names all of them, even if the player has not seen their locked buttons.
        var stages = m_blockerDict.Keys.Where(HasAccess).Select(GetUnlockingStage).OfType<int>().ToHashSet();
        var earnedGates = Enum.GetValues<Gate>().Where(IsEarned).ToList();
        if (GetText(earnedGates) is { Length: > 0 } news) Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Message), news, i_done);
        else i_done?.Invoke();
        GrantAccess(earnedGates);

        bool IsEarned(Gate type) => GetUnlockingStage(type) is { } stage ? stages.Contains(stage) : m_blockerDict.ContainsKey(type) && HasAccess(type);
    }

    public void GrantAccess(List<Gate> i_typeList)
    {
        foreach (var type in i_typeList)
        {
            if (!m_blockerDict.Remove(type, out var blockers)) continue;
            foreach (var blocker in blockers.Where(static blocker => blocker.IsOriginalButtonExist())) blocker.RemoveBlocker();
        }
    }

    internal void GrantAllAccess()
    {
        GrantAccess([.. m_blockerDict.Keys]);
        m_InitType = TutorialAccessInitType.FullAccess;
    }

    public static string GetText(List<Gate> i_typeList)
    {
        var names = i_typeList.Select(GetFunctionName).Where(static name => name != "").ToList();
        return names.Count == 0 ? "" : $"已解鎖【{string.Join(", ", names)}】";
    }

    public static bool HasPassSpa() => IsReplaying(out var isOver) ? isOver : TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa);

    public static bool HasPassStage(int i_stageID)
        => IsReplaying(out var isOver) ? isOver : User.StageNetwork.GetStageClear(i_stageID);

    public static string PassTutorialMessage() => "推進主線進度以解鎖此功能";

    public static string PassStageMessage(int i_stageID) => $"通過關卡【{StagePreset.Instance.Find(i_stageID)?.name}】後解鎖";

    /// <summary>Returns true if a developer replays the tutorial. All functions are then locked until the tutorial is over.</summary>
    /// <param name="isOver">True if the last step of the tutorial is reached.</param>
    static bool IsReplaying(out bool isOver)
    {
        var steps = TutorialControlManager.Instance!.JustStartedControl;
        isOver = steps.m_Progress == TutorialProgress.Talk9_Done;
        return steps.m_InitType == TutorialInitType.StartFrom;
    }

    /// <summary>Returns the ID of the stage that unlocks the function; null if the tutorial unlocks it.</summary>
    static int? GetUnlockingStage(Gate type) => type switch
    {
        Gate.BattleTimer or Gate.AiStrategy or Gate.AutoBattle or Gate.Reform => FirstUnlockingStage,
        Gate.QuickBattle or Gate.SoulFusion => SecondUnlockingStage,
        _ => null,
    };

    /// <summary>Returns the function's name for the unlock message; empty if the message does not mention the function.</summary>
    static string GetFunctionName(Gate type) => type switch
    {
        Gate.Team => Tools.GetSystemText(SystemText.TeamUIText),
        Gate.SpaFunctionButton => Tools.GetSystemText(SystemText.SpaUIText),
        Gate.QuickSpa => "快速養劍",
        Gate.Shortcut => "快速選單",
        Gate.Shop => Tools.GetSystemText(SystemText.Store),
        Gate.WorkshopFunctionButton => Tools.GetSystemText(SystemText.Forge),
        Gate.SpecialOffer => "聚寶盆",
        Gate.DailyStages => "素材關卡",
        Gate.EventStages => "支線關卡",
        Gate.BattleTimer => "加速戰鬥",
        Gate.AiStrategy => Tools.GetSystemText(SystemText.AiStrategy),
        Gate.AutoBattle => Tools.GetSystemText(SystemText.AutoBattle),
        Gate.Reform => Tools.GetSystemText(SystemText.Reform),
        Gate.QuickBattle => Tools.GetSystemText(SystemText.QuickBattle),
        Gate.SoulFusion => Tools.GetSystemText(SystemText.SoulFusion),
        _ => "",
    };
}
