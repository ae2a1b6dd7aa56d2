/*
 * Adds static methods to ButtonFunctionTools that open the quest scene through a Place; both pass
 * their own show step to Open.
 */
using Kelto.MainScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static class QuestPlace
{
    extension(ButtonFunctionTools)
    {
        public static void OpenQuestUI(Action? i_done = null) => Open(static quests => quests.ShowUI(null), i_done);

        public static void OpenNoviceMission() => Open(static quests => quests.SetNoviceTab());
    }

    static void Open(Action<QuestUIControl> show, Action? done = null) => new Place("QuestUIScene")
    {
        Button = ButtonType_Right.QuestButton,
        SetUp = async () =>
        {
            var quests = QuestUIControl.GetInstance()!;
            quests.Init();
            show(quests);
            // Before the first QuestUI.Show, Opening is an already completed task, so awaiting it
            // before show would not wait for the list.
            await quests.questUI.Opening;
        },
        Return = static done => ButtonFunctionTools.OpenQuestUI(done),
    }.Open(done);
}
