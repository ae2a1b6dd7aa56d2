using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static class QuestPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenQuestUI(Action? i_done = null) => Place.Open(() =>
        {
            var quests = QuestUIControl.GetInstance()!;
            quests.Init();
            quests.ShowUI(null);
            i_done?.Invoke();
        });

        public static void OpenNoviceMission() => Place.Open(static () =>
        {
            var quests = QuestUIControl.GetInstance()!;
            quests.Init();
            quests.SetNoviceTab();
        });
    }

    static Place Place => new("QuestUIScene") { Button = ButtonType_Right.QuestButton, Return = static done => ButtonFunctionTools.OpenQuestUI(done) };
}
