/*
 * Drives the options screen of a running game client and compares what it shows with the stored
 * settings, the live audio and quality state, and the account. Each test hands its script to
 * GameClient.Play and begins with Open, which enters the main screen and leaves the options open
 * on the sound page. From there the script taps objects by name or path, so the names in the
 * scenes are part of what the tests rely on. Options and Account look up the current objects at
 * each access, so a script can reload the configuration halfway and go on using them.
 */
using Kelto.MainScene;
using Newtonsoft.Json;

namespace Kelto.Tests;

public class OptionTests
{
    const string Close = "Options/BG/Close", DialogYes = "dialogUI/Box/Buttons/button1";

    /// <summary>
    /// The change loop and Read both go through the pages in this order, which is what makes the
    /// two strings from Read comparable.
    /// </summary>
    static readonly string[] boards = ["SoundBtn", "QualityBtn", "GameBtn", "NoticeBtn"];

    static OptionSetting Options => ConfigTools.UserConfig!.optionSetting;

    static AccountNetwork Account => User.AccountNetwork;

    static async Task Open(GameClient game)
    {
        await MainScreen.Enter(game);
        await Reopen(game);
    }

    static async Task Reopen(GameClient game)
    {
        // The menu is tapped only if its Settings row is not in the scene yet, so this works both
        // on first entry and after the options were closed.
        if (Scenes.FindObject("Row/Settings") is null) await game.Tap("SystemMenu");
        await game.Tap("Row/Settings");
        await game.Until(static () => Scenes.FindObject("SoundUI") is not null);
    }

    [Fact]
    public void EveryChangedOptionIsSavedAndShownAgain() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("Boards/QualityBtn");
        // The custom level must be chosen before the snapshot in the next line. Its number 3 then
        // stands in both versions and is expected among the unchanged lines.
        await game.Tap("QualityLevel/自訂");
        // Indented JSON puts each property on a line of its own, so a line found both before and
        // after the changes is a property whose value stayed the same.
        var before = new HashSet<string>(JsonConvert.SerializeObject(Options, Formatting.Indented).Split('\n'));
        foreach (var board in boards)
        {
            await game.Tap("Boards/" + board);
            // Change the last switch first: the first one switches off all notices and would change the others.
            foreach (var control in Page().GetAllBelow<Toggle>().Where(static toggle => toggle.Group is null).Reverse()) control.IsOn = !control.IsOn;
            // The QualityLevel group is left out because another choice there would leave the
            // custom level. In each other group, the first button that is off is switched on.
            foreach (var choice in Page().GetAllBelow<ButtonsGroup>().Where(static choice => choice.Name != "QualityLevel"))
                choice.Buttons.Find(static button => !button.IsOn)!.IsOn = true;
            foreach (var slider in Page().GetAllBelow<Slider>()) slider.Value -= 0.3f;
        }
        // The tuple is evaluated from left to right: the options are serialized first, then Read
        // taps through the pages to collect what they display.
        var (wanted, shown) = (JsonConvert.SerializeObject(Options), await Read());
        // Lines without a colon are only braces and would match by chance. The line that opens
        // qualityData has a colon but no value, so it is expected in the result although its
        // contents changed.
        var kept = JsonConvert.SerializeObject(Options, Formatting.Indented).Split('\n').Where(before.Contains).Select(static line => line.Trim()).Where(static line => line.Contains(':'));
        Assert.Equal(["\"qualityLevel\": 3,", "\"qualityData\": {"], kept);

        await game.Tap(Close);
        // Reading the stored configuration again makes the next comparison cover what was saved,
        // not what was still in memory.
        ConfigTools.LoadUserConfig();
        Assert.Equal(wanted, JsonConvert.SerializeObject(Options));
        await Reopen(game);
        Assert.Equal(shown, await Read());

        // Single throws unless exactly one page is active. The page is looked up at each call,
        // because a tap on another board activates another one.
        SceneObject Page() => Scenes.FindObject("CenterGroup")!.Transform.Children.Single(static page => page.Object.ActiveSelf).Object;

        async Task<string> Read()
        {
            var all = "";
            foreach (var board in boards)
            {
                await game.Tap("Boards/" + board);
                all += string.Concat(Page().GetAllBelow<Toggle>().Select(static toggle => toggle.IsOn ? 'I' : 'O'));
                all += string.Join(' ', Page().GetAllBelow<Slider>().Select(static slider => slider.Value));
            }
            return all;
        }
    });

    [Fact]
    public void SoundAndQualityOptionsApplyAtOnce() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("BGM/Button");
        // Muting silences the audio group but leaves the stored level at 0.8, so the reset below
        // can bring the same volume back.
        Assert.Equal((0, 0.8f), (Audio.VolumeOf(AudioGroup.Music), Options.bgmLevel));
        await game.Tap("InitalizationBtn");
        Assert.Equal(0.8f, Audio.VolumeOf(AudioGroup.Music));

        await game.Tap("Boards/QualityBtn");
        Assert.Equal(60, Loop.TargetFrameRate);
        await game.Tap("QualityLevel/低");
        Assert.Equal((30, ShadowQuality.None, 1), (Loop.TargetFrameRate, Quality.Shadows, Quality.TextureReduction));
        // The level must also move the selection in the anti-aliasing row: one sample goes with 無,
        // and four samples go with 4× below.
        Assert.Equal((1, true), (Quality.Samples, IsSelected("無")));
        await game.Tap("QualityLevel/中");
        Assert.Equal((4, true), (Quality.Samples, IsSelected("4×")));
        // Returns to the low level first, so that the custom level is entered from there and the
        // edits below start from the values of preset 0.
        await game.Tap("QualityLevel/低");
        await game.Tap("QualityLevel/自訂");
        await game.Tap("Shadow/Choice/銳利");
        await game.Tap("FPSLimit/Choice/60");
        Assert.Equal((60, ShadowQuality.Hard), (Loop.TargetFrameRate, Quality.Shadows));
        // Editing the custom level must not write into the shared preset: entry 0 keeps its limit
        // of 30 although the game now runs at 60.
        Assert.Equal((30, 2), (ConstData.qualityDatas[0].FPSLimit, ConstData.qualityDatas[0].ShadowLevel));

        static bool IsSelected(string antiAliasing) => Scenes.FindObject("AntiAliasing/Choice/" + antiAliasing)!.Get<Toggle>()!.IsOn;
    });

    [Fact]
    public void ContinuationCodeOpensAccountOnAnotherDevice() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("Boards/AccountBtn");
        await game.Tap("ContinuationCodeButton");
        await game.Tap("BG/Generate");
        // Simulate a double tap.
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(static () => Account.Account!.ContinuationCode is not (null or ""));
        // If the second tap also requested a code, its answer has twenty frames to arrive before
        // the code is copied and compared.
        await game.Frames(20);
        await game.Tap("BG/CopyCode");
        // These values are taken before the data folder changes, because afterwards Account no
        // longer holds the first device's account.
        var (id, player, code) = (Account.GetAccountID(), game.Text("AccountId")!, Clipboard.Text);
        Assert.Equal(Account.Account!.ContinuationCode, code);

        // An unused data folder plays the part of the other device: reading the account from there
        // gives ID 0, which means no account.
        DataFolder.Path = Path.Combine(DataFolder.Path, "other");
        Account.ReadAccountConfig();
        Assert.Equal(0, Account.GetAccountID());
        Assert.True(await Account.ContinueAccount_ContinuationCode(player, code));
        Assert.Equal(id, Account.GetAccountID());
    });

    /// <summary>The game returns to the title. The changed options must still apply there.</summary>
    [Fact]
    public void ChangedOptionsSurviveConnectionLoss() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("BGM/Button");
        await game.Tap("Boards/AccountBtn");
        await game.Tap("ContinuationCodeButton");
        // The server must be down before the tap on Generate, so that the request fails and the
        // dialog appears. It runs again before the dialog is confirmed, because the game then
        // starts anew.
        await game.StopServer();
        await game.Tap("BG/Generate");
        await game.Until(static () => Scenes.FindObject(DialogYes) is not null);
        await game.StartServer();
        // Remembered before the restart, because the old manager may still be there and
        // initialized. Without the comparison, the wait below could end at once.
        var root = GameManager.GetInstance();
        await game.Tap(DialogYes);
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != root);
        Assert.False(Options.isBGMLevelChange);
    });

    [Fact]
    public void AccountIsDeletedOnlyAfterTypingConfirmation() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("Boards/OthersBtn");
        // The trailing space makes the confirmation differ from the required text, so only a
        // message appears and the account ID stays.
        await Delete("同意刪除 ");
        await game.Until(() => game.Text("dialogUI_mini") is not null);
        Assert.NotEqual(0, Account.GetAccountID());
        // Hides the message by hand before the second attempt.
        Scenes.FindObject("dialogUI_mini")!.ActiveSelf = false;
        await Delete("同意刪除");
        await game.Until(static () => Account.GetAccountID() == 0);

        async Task Delete(string word)
        {
            await game.Tap("AccountDeleteBtn");
            await game.Type(word);
            await game.Tap("m_okButton");
        }
    });

    [Fact]
    public void SerialNumberGrantsRewardOnce() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("Boards/OthersBtn");
        // The count at the end is read through this same reference, so the test relies on new mail
        // being added to this dictionary in place.
        var mails = User.MailBoxNetwork.MailsDict;
        var before = mails.Count;
        // The same code is entered twice. The first answer must report success and the second a
        // repetition, and together they add one mail.
        foreach (var said in (SystemText[])[SystemText.Misc_Received_Success, SystemText.Misc_Repeatedly_Received])
        {
            await game.Tap("serialNumberBtn");
            await game.Type("mistyroad");
            await game.Tap("m_okButton");
            await game.Until(() => game.Text("dialogUI_mini/Box/contentText") == Tools.GetSystemText(said));
            await game.Tap("dialogUI_mini/Box/button");
        }
        Assert.Equal(before + 1, mails.Count);
    });
}
