/*
 * Leads the player to and from the map screens. OpenMapUI and OpenStage first pass CanOpenMap,
 * which shares one time stamp between them; ShowMap skips that check. Both ways in clear the UI
 * history after the map has opened.
 */
using Kelto.MainScene;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    const float SecondsBetweenTaps = 0.4f;

    static readonly TalkLineBase talkLine = new();
    /// <summary>
    /// The start value lets even a tap at time 0 pass: 0 - (-0.4) = 0.4, which is not below the
    /// limit.
    /// </summary>
    static float lastTap = -SecondsBetweenTaps;

    static ButtonFunctionTools() => Loop.Restarted += static () => lastTap = -SecondsBetweenTaps;

    public static partial void OpenMapUI()
    {
        if (!CanOpenMap()) return;
        BackToMain(static () =>
        {
            var menus = MainManager.GetInstance()!;
            menus.OpenUI(MapUIControl.GetInstance(), null);
            PlayMapBtnVoice();
            menus.ClearAllUIHistory();
        });
    }

    public static partial void ShowMap(int stageID)
    {
        StageChooseUI.SetStageShow(stageID);
        var menus = MainManager.GetInstance()!;
        menus.OpenUI(MapUIControl.GetInstance(), null);
        menus.ClearAllUIHistory();
    }

    public static partial void LeaveMap() => MapUIControl.GetInstance()!.Return();

    public static partial void OpenStage(StagePreset stage)
    {
        if (!CanOpenMap()) return;
        // Open the map first, so that the stage is selected on a visible list.
        ShowMap(stage.ID);
        MapUIControl.GetInstance()!.stageChooseUIConrol.SelectStage(stage);
    }

    /// <summary>Plays a voice line in which the player's secretary talks about the journey.</summary>
    public static void PlayMapBtnVoice()
    {
        if (User.SabrelNetwork.SabrelDict.GetValueOrDefault(User.Player.SecretaryID) is { } secretary)
            talkLine.LoadCharacterLinePlot(secretary.PresetID, TalkLineScene.Stage, TalkLineState.StageStart, TalkLineRelationShip.General);
        talkLine.PlayRandomVoice(null, bStopOthers: true, bCanbebreak: true);
    }

    static bool CanOpenMap()
    {
        // A refused tap leaves lastTap unchanged, so repeated tapping does not prolong the wait.
        if (Clock.UnscaledTime - lastTap < SecondsBetweenTaps || !IsOpen("MapSelectUIScene")) return false;
        lastTap = Clock.UnscaledTime;
        return true;
    }
}
