using Kelto.MainScene;

namespace Kelto;

public static class MapPlace
{
    const float SecondsBetweenTaps = 0.4f;

    static readonly TalkLineBase talkLine = new();
    static float lastTap = -SecondsBetweenTaps;

    static MapPlace() => Loop.Restarted += static () => lastTap = -SecondsBetweenTaps;

    extension(ButtonFunctionTools)
    {
        /// <summary>The way back from the map leads to the main screen. A second tap right after the first does nothing.</summary>
        public static void OpenMapUI()
        {
            if (!MayOpen()) return;
            ButtonFunctionTools.BackToMain(static () =>
            {
                var menus = MainManager.GetInstance()!;
                menus.OpenUI(MapUIControl.GetInstance(), null);
                ButtonFunctionTools.PlayMapBtnVoice();
                menus.ClearAllUIHistory();
            });
        }

        /// <summary>Leads from the main screen straight into a stage. Its road lies behind it.</summary>
        public static void OpenStage(StagePreset stage)
        {
            if (!MayOpen()) return;
            StageChooseUI.SetStageShow(stage.ID);
            MapUIControl.GetInstance()!.stageChooseUIConrol.Enter(stage);
        }

        /// <summary>The unit that the player has made secretary says something about the way ahead.</summary>
        public static void PlayMapBtnVoice()
        {
            if (User.SabrelNetwork.SabrelDict.GetValueOrDefault(User.Player.SecretaryID) is { } secretary)
                talkLine.LoadCharacterLinePlot(secretary.PresetID, TalkLineScene.Stage, TalkLineState.StageStart, TalkLineRelationShip.General);
            talkLine.PlayRandomVoice(null, bStopOthers: true, bCanbebreak: true);
        }
    }

    static bool MayOpen()
    {
        if (Clock.UnscaledTime - lastTap < SecondsBetweenTaps || !ButtonFunctionTools.IsOpen("MapSelectUIScene")) return false;
        lastTap = Clock.UnscaledTime;
        return true;
    }
}
