/*
 * Maps script names to routines that drive the running game to a chosen story moment, such as a
 * line, a choice, the log or the title card. Most scripts go through InStory, which opens the
 * story with OpenStory and then calls ContinueStory until the wanted text appears. SaveScreenshots
 * walks a story the same way, but to its end. Both loops stop on the reader's isTalking.
 */
using Kelto;
using Kelto.Editors;

namespace Launcher;

sealed class StoryScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["story"] = visitor => InStory(visitor, 135, "陪牠跑完。"),
        ["story-landing"] = visitor => InStory(visitor, 108, "是我親手抱下來的"),
        ["story-applause"] = visitor => InStory(visitor, 111, "喊得屋頂掉灰"),
        ["story-water"] = visitor => InStory(visitor, 117, "然後是一碗水"),
        ["story-faces"] = visitor => InStory(visitor, 152, "三十二張臉飛起來"),
        ["story-choice"] = async visitor =>
        {
            await InStory(visitor, 1001, "放一壺溫水");
            await visitor.Tap("Words/Next");
        },
        ["story-log"] = async visitor =>
        {
            await InStory(visitor, 108, "它在問誰");
            await visitor.Tap("ToolsLeft/Log");
        },
        ["story-title"] = async visitor =>
        {
            await visitor.Open("Stories");
            // Calls Tell directly because OpenStory would tap the title card away.
            await Scenes.Find<Stories>()!.Tell(101);
            await MainThread.Delay(2);
        },
        ["stories"] = async visitor =>
        {
            await visitor.Open("Stories");
            await MainThread.Until(static () => Scenes.Find<RecycledList>()!.Cells.Count > 0);
        },
    };

    /// <summary>Opens a story and taps until the line with this text is visible.</summary>
    public static async Task InStory(Visitor visitor, int number, string text)
    {
        var reader = await OpenStory(visitor, number);
        while (!reader.contentBoxClass.contentText.Value.Contains(text))
        {
            // The story has ended without the text, so fail here instead of looping forever.
            if (!reader.isTalking) throw new InvalidOperationException($"Nobody says \"{text}\" there.");
            await ContinueStory(reader);
        }
        await visitor.WaitUntilLoaded();
    }

    /// <summary>Saves a screenshot of each line of a story, in a separate folder for each story.</summary>
    public static Func<Visitor, Task> SaveScreenshots(int number) => async visitor =>
    {
        var reader = await OpenStory(visitor, number);
        var folder = $"artifacts/screens/story-{number}";
        Directory.CreateDirectory(folder);
        // Only lines on the path taken get a picture, numbered from 001; other branches are not
        // visited.
        for (var line = 1; reader.isTalking; line++)
        {
            await visitor.WaitUntilLoaded();
            // While text is still being typed, ContinueStory would only complete it, and the same
            // line would be saved twice.
            await MainThread.Until(() => !reader.contentBoxClass.m_isPlaying);
            visitor.SavePicture($"{folder}/{line:000}.png");
            await ContinueStory(reader);
        }
    };

    static async Task<TalkUI> OpenStory(Visitor visitor, int number)
    {
        await visitor.Open("Stories");
        CheckName($"{number}", Scenes.Find<Stories>()!.Numbers);
        await Scenes.Find<Stories>()!.Tell(number);
        var reader = Scenes.Find<TalkUI>()!;
        if (reader.titleUI.ActiveSelf) await visitor.Tap("TitleCard/Ground");
        return reader;
    }

    /// <summary>Continues the story. If there are choices, selects the last one, because the others may lead back to an earlier line.</summary>
    static async Task ContinueStory(TalkUI reader)
    {
        // With options 0 and 1 active this gives 1, which leads to the second child line; without
        // choices it gives -1.
        var choice = reader.contentBoxClass.m_selectionObjList.FindLastIndex(static option => option.Object.ActiveSelf);
        if (choice >= 0) reader.SelectionButton(choice);
        else reader.CheckNextContent();
        // Loading runs on without being awaited, and calls made meanwhile are ignored, so callers
        // must repeat across frames.
        await MainThread.NextFrame();
    }
}
