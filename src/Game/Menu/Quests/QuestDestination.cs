/*
 * Opens the quest scene through a Destination, where both public methods share OpenQuests and
 * differ only in the step that shows the screen.
 */
using Kelto.MainScene;
using static Kelto.ShortcutMenuUI;

namespace Kelto;

public static partial class ButtonFunctionTools
{
    public static partial void OpenQuestUI(Action? i_done) => OpenQuests(static quests => quests.ShowUI(null), i_done);

    public static partial void OpenNoviceMission() => OpenQuests(static quests => quests.SetNoviceTab());

    static void OpenQuests(Action<QuestUIControl> show, Action? done = null) => new Destination("QuestUIScene")
    {
        Button = ButtonType_Right.QuestButton,
        SetUp = async () =>
        {
            var quests = QuestUIControl.GetInstance()!;
            quests.Init();
            show(quests);
            // QuestUI.Show stores a new task in Opening, so read it only after show.
            await quests.questUI.Opening;
        },
        Return = static done => OpenQuestUI(done),
    }.Open(done);
}
