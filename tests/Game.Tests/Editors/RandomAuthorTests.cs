/*
 * Feeds seeded random clicks, keys and texts to each authoring tool and then compares all content
 * files with their state before. For each tool, RandomInputDamagesNoFile takes a snapshot, lets
 * UseTool open the tool, act and save, and then checks the files, the loading of the characters
 * and the reported errors. Act picks one action at a time and relies on FindPosition, FindControls
 * and Answer to hit things that react. All choices come from the one random field, so an added or
 * reordered draw changes everything that follows for a seed. The fields session and done describe
 * the run in failure messages.
 */
using System.Diagnostics;
using System.Text.RegularExpressions;
using Kelto.AssetMenu;
using Kelto.Editors;

namespace Kelto.Tests;

/// <summary>
/// Clicks and types at random in all tools that save files, in a copy of content/. No file may be lost or broken.
/// By hand it runs as long as you like, each time with other input: <c>TOOL_MINUTES=60 ./test RandomAuthorTests</c>
/// </summary>
public partial class RandomAuthorTests
{
    /// <summary>Number of clicks and keys in one tool before the next one opens.</summary>
    const int ActionsPerTool = 150;

    /// <summary>Maximum duration in a normal test run, in minutes.</summary>
    const double MaxMinutes = 1.5;

    /// <summary>
    /// Shared by the three tools that edit characters. CheckFiles compares these entries with the
    /// beginning of each path.
    /// </summary>
    static readonly string[] character = ["characters/", "animators/", "config/routes/", "models/"];

    /// <summary>The tools, the beginnings of the paths that each tool may change, and the controls that open the first file.</summary>
    static readonly (string Scene, string[] Files, string[] Opening)[] tools =
    [
        ("TalkEditor", ["story/"], ["PlotButton(Clone)"]),
        ("CharacterEditor", character, ["Toggle", "Yes"]),
        ("ArenaEditor", ["templates/arenas/"], []),
        ("TalkPicture", ["config/portraits/"], ["Open"]),
        ("CharacterEditorManager", character, ["Phase1", "Phase2", "Phase3", "Phase4"]),
        ("WeaponEditor", ["config/weapons/"], []),
        ("CameraViewEditor", ["config/CameraViews.json"], ["Entry(Clone)"]),
        ("ActionPreviewer", character, ["Toggle", "Yes"]),
    ];

    /// <summary>
    /// Mixes valid values with ones that a field must refuse or escape: huge and negative numbers,
    /// words, markup, quotes, script syntax and a path that climbs out of its folder. Act replaces
    /// the empty entry with Backspace.
    /// </summary>
    static readonly string[] texts =
        ["", "0", "-1", "17", "0.25", "1e30", "NaN", "-", "abc", "bg_creek", "no place", "甲（", "我：好", "：", "@完 @景", "- 走", "#", "坐一下吧。", "……", "<b>", "\"&<", "霧 a1", "/../x"];

    static readonly Key[] keys = [Key.Enter, Key.Escape, Key.Delete, Key.Space, Key.F, Key.Backspace, Key.Up];

    /// <summary>
    /// The latest 25 actions, oldest first, for the failure messages.
    /// </summary>
    readonly Queue<string> done = new();
    Random random = new(1);
    string session = "";
    /// <summary>
    /// Becomes true once a deletion was confirmed in the current tool. From then on, CheckFiles
    /// accepts missing files among those that the tool may change.
    /// </summary>
    bool hasDeleted;

    [Fact]
    public void RandomInputDamagesNoFile()
    {
        // A missing or unreadable variable gives 0, which means a normal run: seed 1 only, with
        // each tool opened at most once.
        var minutes = double.TryParse(Environment.GetEnvironmentVariable("TOOL_MINUTES"), out var wanted) ? wanted : 0;
        Workbench? bench = null;
        try
        {
            var time = Stopwatch.StartNew();
            // Has no end condition; the return below ends it, and the finally block still disposes
            // the bench. By hand, the first seed is between 0 and 65535 and depends on the system
            // clock, so runs differ.
            for (var seed = minutes > 0 ? Environment.TickCount & 0xffff : 1; ; seed++)
                foreach (var (scene, files, opening) in tools)
                {
                    // The time is checked only before a tool opens, so a tool that has started is
                    // always used and checked to its end, even past the limit.
                    if (time.Elapsed.TotalMinutes > (minutes > 0 ? minutes : MaxMinutes) || minutes == 0 && seed > 1) return;
                    using var world = new World();
                    // By hand, click during loads, too. In a normal run, the result must not depend on the speed of the machine.
                    if (minutes > 0) world.Patience = TimeSpan.Zero;
                    // The copy is created once and opened again for each later tool, because each
                    // tool runs in a new World.
                    if (bench is null) bench = Workbench.CreateComplete(nameof(RandomAuthorTests));
                    else bench.Open();
                    var before = bench.ReadAll();
                    (random, hasDeleted) = (new Random(seed), false);
                    session = $"{scene} with seed {seed}";
                    done.Clear();
                    world.Run(() => UseTool(world, scene, opening), timeout: 120);
                    CheckFiles(before, bench.ReadAll(), files);
                    world.Run(CheckThatCharactersLoad);
                    CheckErrors(world);
                }
        }
        finally
        {
            bench?.Dispose();
        }
    }

    async Task UseTool(World world, string scene, string[] opening)
    {
        await Scenes.Open(scene);
        var tool = Scenes.Find<Tool>()!;
        // A tool without opening controls continues at once. Otherwise this waits until at least
        // one of them can be clicked.
        await MainThread.Until(() => opening.Length == 0 || FindControls().Any(control => opening.Contains(control.Object.Name)));
        // The phases are alternatives, so one is picked. For the other tools, the names are steps
        // that are clicked in order, such as Toggle and then Yes.
        if (scene == "CharacterEditorManager") opening = [opening[random.Next(opening.Length)]];
        foreach (var name in opening)
        {
            var choices = FindControls().Where(control => control.Object.Name == name).ToList();
            if (choices.Count > 0) await Click(choices[random.Next(choices.Count)].Rect.GetScreenCenter(), Key.MouseLeft);
            await Frames(10);
        }
        for (var i = 0; i < ActionsPerTool; i++)
        {
            await Act(tool);
            CheckErrors(world);
        }
        foreach (var key in (Key[])[Key.MouseLeft, Key.MouseRight, Key.LeftControl]) InputFeed.Set(key, isDown: false);
        await CloseQuestions(tool);
        // Saving can ask questions and then waits for an answer, so awaiting it directly could
        // hang. The loop keeps dismissing questions until the task completes.
        var saving = tool.Save();
        while (!saving.IsCompleted) await CloseQuestions(tool);
        await CloseQuestions(tool);
        CheckErrors(world);
    }

    async Task Act(Tool tool)
    {
        // A question with a text is answered at once. Other dialogs are answered in two of three
        // cases; otherwise a normal action follows, so that their fields also receive input.
        if (Questions.AreOpen && (Scenes.FindObject("Sheet/Text") is not null || random.Next(3) > 0)) await Answer();
        else switch (random.Next(16))
        {
            case 0 or 1: await Save(tool); break;
            case 2: await Press(keys[random.Next(keys.Length)]); break;
            case 3 or 4: await Click(FindPosition(), Key.MouseRight); break;
            case 5: await Click(FindPosition(), Key.MouseLeft, FindPosition()); break;
            case 10: await PressShortcut(Key.Z); break;
            case 6: InputFeed.Scroll(new Vector2(0, random.Next(2) * 2 - 1)); break;
            // If the guard fails, these three numbers fall through to the left click of the
            // default case, which then covers 8 of 16 instead of 5.
            case 7 or 8 or 9 when !TalkEditorTools.isEditorBlock && FindBlocks() is [_, ..] blocks:
                await Click(blocks[random.Next(blocks.Count)].Rect.GetScreenCenter(), Key.MouseRight);
                // The right click may have opened a menu. Its first entry is favored: with four
                // entries it is chosen with a probability of 1/2 + 1/2 · 1/4 = 5/8.
                if (FindControls().Where(static control => control.Object.Parent?.Name == "ToolsMenu").ToList() is [_, ..] entries)
                    await Click(entries[random.Next(2) == 0 ? 0 : random.Next(entries.Count)].Rect.GetScreenCenter(), Key.MouseLeft);
                break;
            default: await Click(FindPosition(), Key.MouseLeft); break;
        }
        // Any action above may have put the focus into an input field. In three of four cases a
        // text is typed there.
        if (InputField.Focused is null || random.Next(4) == 0) return;
        var text = texts[random.Next(texts.Length)];
        AddToLog($"\"{text}\" in {InputField.Focused.Object.Parent?.Name}/{InputField.Focused.Object.Name}");
        if (text == "") await Press(Key.Backspace);
        else InputFeed.Type(text);
        await Frames(2);
        if (random.Next(2) == 0) await Press(Key.Enter);
    }

    /// <summary>Answers a question. Confirms a deletion only rarely and records it, so that every other loss of a file is an error.</summary>
    async Task Answer()
    {
        var text = Scenes.FindObject("Sheet/Text")?.Get<Text>()?.Value ?? "";
        // Recognizes a deletion by the words for "delete" and "disappear" in the question. A new
        // question that removes files must contain one of them, or its confirmed deletion is
        // reported as a loss.
        var isDeletion = text.Contains("刪") || text.Contains("不見");
        var accepts = random.Next(isDeletion ? 6 : 2) == 0;
        // Returns before hasDeleted changes, so a deletion counts only if its button can really be
        // clicked.
        if (Scenes.FindObject(accepts ? "Sheet/Yes" : "Sheet/No")?.Get<Button>() is not { IsUsable: true } button) return;
        hasDeleted |= isDeletion && accepts;
        AddToLog($"{(accepts ? "yes" : "no")} to \"{text}\"");
        await Click(button.Rect.GetScreenCenter(), Key.MouseLeft);
    }

    async Task Save(Tool tool)
    {
        await PressShortcut(Key.S);
        // Waits at most 200 frames for the end of saving. A question also ends the wait, because
        // saving may not continue before Act has answered it.
        for (var i = 0; i < 200 && tool.busy is { ActiveSelf: true } && !Questions.AreOpen; i++) await MainThread.NextFrame();
    }

    async Task PressShortcut(Key key)
    {
        AddToLog($"Ctrl + {key}");
        InputFeed.Set(Key.LeftControl, isDown: true);
        await Press(key);
        InputFeed.Set(Key.LeftControl, isDown: false);
        await Frames(2);
    }

    /// <summary>Returns a position to click, in pixels: the center of a visible control or story block, or a random position.</summary>
    Vector2 FindPosition()
    {
        if (!TalkEditorTools.isEditorBlock && !Questions.AreOpen && random.Next(3) == 0 && FindBlocks() is [_, ..] blocks)
        {
            AddToLog("a block");
            return blocks[random.Next(blocks.Count)].Rect.GetScreenCenter();
        }
        // Select only one control of each name. Otherwise, most clicks would hit the longest list.
        var controls = FindControls().GroupBy(static control => $"{control.Object.Parent?.Name}/{control.Object.Name}").ToList();
        // Prefer input fields. Rarely click controls that open another file, because the current file would otherwise hardly change.
        if (random.Next(3) == 0 && controls.FindAll(static group => group.First() is InputField or Dropdown) is [_, ..] fields) controls = fields;
        else if (random.Next(10) > 0) controls.RemoveAll(static group => group.Key is "Buttons/New" or "Buttons/SaveAs" or "Title/Home" or "Tools/Slider");
        // One in eight clicks goes to any pixel, which also reaches empty areas and things that
        // are not controls.
        if (controls.Count == 0 || random.Next(8) == 0) return new Vector2(random.Next(Screen.Width), random.Next(Screen.Height));
        var group = controls[random.Next(controls.Count)].ToList();
        var chosen = group[random.Next(group.Count)];
        AddToLog($"{chosen.Object.Parent?.Name}/{chosen.Object.Name}");
        return chosen.Rect.GetScreenCenter();
    }

    /// <summary>Returns the story blocks that no other object covers.</summary>
    static List<SceneObject> FindBlocks()
        => TalkEditorTools.blockList.FindAll(static block => Hits.First(block.Rect.GetScreenCenter())?.Transform.IsBelow(block.Transform) == true);

    /// <summary>
    /// A control counts only if the topmost object at its center belongs to it, which leaves out
    /// controls behind a dialog. The search is lazy and runs again at each enumeration, so callers
    /// make a list before they pick by index.
    /// </summary>
    static IEnumerable<Control> FindControls()
        => Scenes.FindAll<Control>().Where(static control => control.IsUsable && Hits.First(control.Rect.GetScreenCenter())?.Transform.IsBelow(control.Transform) == true);

    async Task Click(Vector2 place, Key button, Vector2? dragTo = null)
    {
        AddToLog($"{button} {place.X:0} {place.Y:0} {dragTo}");
        InputFeed.MovePointer(place);
        InputFeed.Set(button, isDown: true);
        await Frames(1 + random.Next(2));
        if (dragTo is { } end) InputFeed.MovePointer(end);
        InputFeed.Set(button, isDown: false);
        // Waits 2 to 4 frames in three of four cases and 2 to 31 in the others, so that the next
        // action comes sometimes during a reaction and sometimes after it.
        await Frames(2 + random.Next(random.Next(4) == 0 ? 30 : 3));
    }

    async Task Press(Key key)
    {
        AddToLog($"{key}");
        InputFeed.Set(key, isDown: true);
        InputFeed.Set(key, isDown: false);
        await Frames(2);
    }

    static async Task CloseQuestions(Tool tool)
    {
        await Frames(2);
        // Escape goes down in even rounds and up in odd ones, because each question needs a new
        // press. The limit of 2000 frames turns a dialog that cannot be closed into a failed
        // assertion instead of an endless loop.
        for (var i = 0; i < 2000 && (Questions.AreOpen || tool.busy is { ActiveSelf: true }); i++)
        {
            InputFeed.Set(Key.Escape, isDown: i % 2 == 0);
            await MainThread.NextFrame();
        }
        InputFeed.Set(Key.Escape, isDown: false);
        await Frames(2);
        Assert.False(Questions.AreOpen);
    }

    static async Task Frames(int count)
    {
        for (var i = 0; i < count; i++) await MainThread.NextFrame();
    }

    void AddToLog(string action)
    {
        done.Enqueue(action);
        if (done.Count > 25) done.Dequeue();
    }

    void CheckErrors(World world)
    {
        // Taking the errors also removes them. Since this runs after each action, the last entry
        // of the log is usually the cause.
        var errors = world.TakeErrors();
        Assert.True(errors.Count == 0, $"{string.Join("\n", errors)}\n{session}, after {string.Join(", ", done)}");
    }

    void CheckFiles(Dictionary<string, string> before, Dictionary<string, string> after, string[] files)
    {
        var faults = new List<string>();
        // The union also covers files that exist on one side only: a new file has no old text, a
        // lost one no new text.
        foreach (var path in before.Keys.Union(after.Keys))
        {
            var (old, now) = (before.GetValueOrDefault(path), after.GetValueOrDefault(path));
            if (old == now) continue;
            // Only the first matching rule reports a path. A weapon file changed by TalkPicture,
            // for example, belongs to another tool whatever it contains. Drafts may disappear at
            // any time. Story files are free text, so they are only checked for being blank, not
            // for numbers or lost comments.
            if (!Array.Exists(files, path.StartsWith)) faults.Add($"{path} belongs to another tool");
            else if (now is null && !hasDeleted && !path.EndsWith(".draft")) faults.Add($"{path} is lost");
            else if (now is not null && (now.Trim() == "" || !path.StartsWith("story/") && InvalidNumber().IsMatch(now))) faults.Add($"{path} has wrong values");
            else if (old is not null && now is not null && !path.StartsWith("story/") && FindComments(old).Except(FindComments(now)).FirstOrDefault() is { } lostComment) faults.Add($"{path} lost \"{lostComment}\"");
        }
        Assert.True(faults.Count == 0, $"{string.Join("\n", faults)}\n{session}, after {string.Join(", ", done)}");
    }

    /// <summary>
    /// Finds "NaN" and "Infinity" where a file must contain a number. Authors can use these words as the name of a skin or of an animation state.
    /// </summary>
    [GeneratedRegex("(?<!stateName=\"|[\\w-])(NaN|Infinity)")]
    private static partial Regex InvalidNumber();

    /// <summary>
    /// Rows are trimmed, so a comment that was moved or indented differently still counts as kept.
    /// </summary>
    static IEnumerable<string> FindComments(string text) => text.Split('\n').Select(static row => row.Trim()).Where(static row => row.StartsWith("<!--") || row.StartsWith("//") || row.StartsWith('#'));

    static async Task CheckThatCharactersLoad()
    {
        // Files can pass the text checks and still be unusable, so the changed sources are taken
        // up and each character record is loaded. The key serves as the message of a failure.
        Assert.Empty(await ContentSources.TakeUp());
        foreach (var key in Content.Catalog.Entries.Where(static entry => entry.Kind == "record").Select(static entry => entry.Key).Where(static key => key.StartsWith("C_0")))
        {
            var assetMenu = (await Assets.Load<CharacterCompleteAssetMenu>(key))?.baseAssetMenu;
            Assert.True(assetMenu is { basePrefab: not null, battleAnimator: not null }, key);
        }
    }
}
