/*
 * Maps the names of screens to scripts that lead the game there, and saves a picture of each
 * requested one. SavePictures picks the script for a name, lets a new Visitor run it to its end
 * and then draws the picture. The scripts build on each other: OnTitle removes the account,
 * EnterGame logs in from there, and InGame adds taps on the main screen. Other helpers open a
 * scene for stories, arenas, figures or the gallery and act in it.
 */
using System.Numerics;
using Kelto;
using Kelto.Editors;
using Kelto.MainScene;

namespace Launcher;

/// <summary>The screens of the game by name, each with the way there that a player takes.</summary>
static class Walks
{
    /// <summary>
    /// OnTitle(...) is called while this table is built, but it only returns a delegate, so no tap
    /// happens before Run calls the script. A key that is written twice would silently replace the
    /// earlier entry.
    /// </summary>
    static readonly Dictionary<string, Func<Visitor, Task>> walks = new()
    {
        ["login"] = OnTitle(),
        ["login-menu"] = OnTitle("m_openButtonGroup"),
        ["terms"] = OnTitle("m_loginButton"),
        ["continue-account"] = OnTitle("m_openButtonGroup", "m_accountButton"),
        ["continuation-code"] = OnTitle("m_openButtonGroup", "m_accountButton", "m_continueAccountUIContinuationCodeBtn"),
        ["movie"] = async visitor =>
        {
            // The first call builds the script, and the second one, with the visitor, runs it.
            await OnTitle("m_openButtonGroup", "m_movieButton")(visitor);
            await MainThread.Delay(3);
        },
        ["gallery"] = visitor => visitor.Open("Gallery"),
        ["gallery-text"] = visitor => InGallery(visitor, "Tabs/文字"),
        ["gallery-motion"] = visitor => InGallery(visitor, "Tabs/動靜"),
        ["gallery-masks"] = visitor => InGallery(visitor, "Tabs/遮罩"),
        ["gallery-pages"] = visitor => InGallery(visitor, "Tabs/翻頁"),
        ["gallery-details"] = visitor => InGallery(visitor, "Tabs/小物"),
        ["gallery-dialog"] = visitor => InGallery(visitor, "Buttons/Open"),
        ["gallery-system"] = visitor => InGallery(visitor, "Tabs/系統"),
        ["notice"] = visitor => InGallery(visitor, "Tabs/系統", "System/Dialogs/Notice"),
        ["question"] = visitor => InGallery(visitor, "Tabs/系統", "System/Dialogs/Question"),
        ["choice"] = visitor => InGallery(visitor, "Tabs/系統", "System/Dialogs/Choice"),
        ["mini-dialog"] = visitor => InGallery(visitor, "Tabs/系統", "System/Dialogs/Mini"),
        ["input-dialog"] = visitor => InGallery(visitor, "Tabs/系統", "System/Dialogs/Input"),
        ["waiting"] = visitor => InGallery(visitor, "Tabs/系統", "System/Covers/Wait"),
        ["loading"] = visitor => InGallery(visitor, "Tabs/系統", "System/Covers/Load"),
        ["sounds"] = async visitor =>
        {
            await visitor.Open("Sounds");
            await visitor.Tap("Screen");
            await MainThread.Delay(10);
        },
        ["main"] = EnterGame,
        ["secretary"] = visitor => InGame(visitor, "Character/Secretary"),
        ["player-info"] = visitor => InGame(visitor, "PlayerInfo/Card"),
        ["shortcut"] = async visitor =>
        {
            await InGame(visitor);
            // The main screen has its own ways, so it does not offer this menu.
            ShortcutSceneManager.GetInstance()!.SetToggleButtonActive(true);
            await visitor.Tap("Ways/Toggle");
        },
        ["system-menu"] = visitor => InGame(visitor, "SystemMenu"),
        ["news"] = visitor => InGame(visitor, "Season/News"),
        ["news-events"] = visitor => InGame(visitor, "Season/News", "Tabs/EventTab"),
        ["news-banner"] = visitor => InGame(visitor, "Season/News", "Sheet/Close"),
        ["story"] = visitor => InStory(visitor, 135, "燈，跟緊。"),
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
        ["stories"] = async visitor =>
        {
            await visitor.Open("Stories");
            // Waits for at least one cell, so that the picture does not show an empty list.
            await MainThread.Until(static () => Scenes.Find<RecycledList>()!.Cells.Count > 0);
        },
        ["title-card"] = async visitor =>
        {
            await visitor.Open("Stories");
            await Scenes.Find<Stories>()!.Tell(101);
            // Unlike InStory, this script does not tap the title card after Tell.
            await MainThread.Delay(2);
        },
        ["arena"] = visitor => visitor.Open("Arena"),
        ["arena-creek"] = visitor => ToArena(visitor, "arena_creek"),
        ["arena-ferry"] = visitor => ToArena(visitor, "arena_ferry"),
        ["arena-stage"] = visitor => ToArena(visitor, "arena_stage"),
        ["arena-peak"] = visitor => ToArena(visitor, "arena_peak"),
        ["arena-kiln"] = visitor => ToArena(visitor, "arena_kiln"),
        ["arena-summit"] = visitor => ToArena(visitor, "arena_summit"),
        ["figure"] = visitor => visitor.Open("Figures"),
        ["figure-home"] = visitor => AmongFigures(visitor, "平日"),
        ["figure-bath"] = visitor => AmongFigures(visitor, "浴袍"),
        ["figure-foes"] = visitor => AmongFigures(visitor, "對手"),
        ["figure-phantoms"] = visitor => AmongFigures(visitor, "虛影"),
        ["figure-faces"] = visitor => AmongFigures(visitor, "表情"),
        ["furniture"] = visitor => visitor.Open("Furniture"),
        ["room"] = visitor => visitor.Open("Room"),
        ["room-night"] = async visitor =>
        {
            await visitor.Open("Room");
            // The lights and the furniture's effect each have an object for day and one for night.
            // All four are switched together, so that the two moods do not mix.
            var (lights, view) = (Scenes.FindObject("Lights")!, Scenes.FindObject("Furniture/View")!.Transform.Children[0].Object);
            (lights.Child("Day")!.ActiveSelf, view.Child("Effect_Day")!.ActiveSelf) = (false, false);
            (lights.Child("Night")!.ActiveSelf, view.Child("Effect_Night")!.ActiveSelf) = (true, true);
            await visitor.Settle();
        },
        ["movements"] = visitor => visitor.Open("Movements"),
        ["effects"] = visitor => visitor.Open("Effects"),
    };

    /// <summary>
    /// Only the fixed names. SavePictures also accepts "movements/…/…" and names of scenes, which
    /// are not in here.
    /// </summary>
    public static IEnumerable<string> Names => walks.Keys;

    /// <summary>
    /// Says how many could not be reached. "movements/qi-duo/Counter" shows eight moments of what a figure does, any other name is taken for a scene.
    /// </summary>
    public static int SavePictures(IEnumerable<string> names, string folder)
    {
        Directory.CreateDirectory(folder);
        var failures = 0;
        foreach (var name in names)
        {
            // A slash would lead into a subfolder, so "movements/qi-duo/Counter" becomes
            // "movements-qi-duo-Counter.png".
            var path = Path.GetFullPath(Path.Combine(folder, $"{name.Replace('/', '-')}.png"));
            try
            {
                Client.BeginRun();
                // A new visitor for each name starts its count of steps at zero, so the time limit
                // applies to each screen separately.
                var visitor = new Visitor();
                // The table comes first, so plain "movements" finds its own entry. Only a name
                // with exactly three parts goes to Film; "movements/qi-duo" has two and is opened
                // as a scene, which throws if there is none. Run passes on the exception of a
                // failed script.
                visitor.Run(walks.GetValueOrDefault(name) ?? (name.Split('/') is ["movements", var figure, var movement] ? Film(figure, movement) : visitor => visitor.Open(name)));
                visitor.SavePicture(path);
                Console.WriteLine(path);
            }
            catch (Exception exception)
            {
                Console.Error.WriteLine($"{name}: {exception.Message}");
                // A failure is only counted, so the remaining names still get their turn.
                failures++;
            }
        }
        return failures;
    }

    /// <summary>As somebody without an account.</summary>
    static Func<Visitor, Task> OnTitle(params string[] tapped) => async visitor =>
    {
        await visitor.Open("LoginScene");
        await MainThread.Until(static () => GameManager.GetInstance()?.m_hasInit == true);
        // Without an account file, the login leads to the terms, which EnterGame relies on.
        // File.Delete does not throw if the file is already missing.
        File.Delete(UserNetwork.GetInstance()!.AccountNetwork.AccountConfigPath);
        await visitor.Settle();
        // The order matters, because each tap waits for loading before the next object is looked
        // for. Without any paths, the title screen stays as it is.
        foreach (var path in tapped) await visitor.Tap(path);
    };

    static async Task EnterGame(Visitor visitor)
    {
        // The second button belongs to the terms, which need a tap only when there is no account.
        // OnTitle makes sure of that.
        await OnTitle("m_loginButton", "m_userTermUIEnterBtn")(visitor);
        await MainThread.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        await visitor.Settle();
        // News and banners await a new player; a tap beside them leads on.
        while (Scenes.Find<AnnouncementUI>() is { activeInHierarchy: true }) await visitor.Tap(Vector2.One);
    }

    /// <summary>
    /// The taps start only after EnterGame has closed the announcements. Without any paths, this
    /// ends on the plain main screen.
    /// </summary>
    static async Task InGame(Visitor visitor, params string[] tapped)
    {
        await EnterGame(visitor);
        foreach (var path in tapped) await visitor.Tap(path);
    }

    /// <summary>Reads on until somebody says something, always with the first answer.</summary>
    static async Task InStory(Visitor visitor, int number, string said)
    {
        await visitor.Open("Stories");
        await Scenes.Find<Stories>()!.Tell(number);
        await visitor.Tap("TitleCard/Ground");
        var reader = Scenes.Find<TalkUI>()!;
        // A part of the line is enough, but it must match exactly. If nobody ever says it, the
        // loop ends only when Visitor.Run gives up, after more than 18,000 steps without loading.
        while (!reader.contentBoxClass.contentText.Value.Contains(said))
        {
            if (reader.contentBoxClass.AnyActiveOption()) reader.SelectionButton(0);
            else reader.CheckNextContent();
            // Gives control back to the game after each step. Otherwise the loop would hold the
            // main thread, and the time limit in Run could not take effect.
            await MainThread.NextFrame();
        }
        await visitor.Settle();
    }

    /// <summary>
    /// The key has underscores where the name of the screen has hyphens: "arena-creek" passes
    /// "arena_creek". Show is called directly, so the wait that is built into Tap does not apply,
    /// and Settle has to follow.
    /// </summary>
    static async Task ToArena(Visitor visitor, string key)
    {
        await visitor.Open("Arenas");
        await Scenes.Find<Arenas>()!.Show(key);
        await visitor.Settle();
    }

    /// <summary>
    /// The tab is the name of an object below "Tabs", so it must match the label in the scene.
    /// </summary>
    static async Task AmongFigures(Visitor visitor, string tab)
    {
        await visitor.Open("Figures");
        await visitor.Tap($"Tabs/{tab}");
    }

    static Func<Visitor, Task> Film(string figure, string movement) => async visitor =>
    {
        await visitor.Open("Movements");
        // The portrait comes first, because Play receives only the movement and not the figure.
        await visitor.Tap($"Portraits/{figure}");
        Scenes.Find<Kelto.Editors.Movements>()!.Play(movement);
        // The picture is taken as soon as the script ends, so this delay decides how much of the
        // movement has played by then.
        await MainThread.Delay(6);
    };

    /// <summary>
    /// Opens the gallery anew each time, so no entry depends on the tab that an earlier one left
    /// open. A tab must come before the objects on it, as in "Tabs/系統" and then
    /// "System/Dialogs/Notice".
    /// </summary>
    static async Task InGallery(Visitor visitor, params string[] tapped)
    {
        await visitor.Open("Gallery");
        foreach (var path in tapped) await visitor.Tap(path);
    }
}
