/*
 * Drives the game's dialogs with keys, taps and typed text, and checks what is on the screen and
 * which callbacks have run. Each test starts the game within GameClient.Play, opens a dialog
 * directly through Dialogs and answers it by tapping the object path of a button. The same
 * dialogUI shows successive questions, so its text tells which of them is open.
 */
namespace Kelto.Tests;

public class DialogTests
{
    const string First = "dialogUI/Box/Buttons/button1", Second = "dialogUI/Box/Buttons/button2";

    [Fact]
    public void CancelledQuitReturnsToPreviousDialog() => GameClient.Play(async game =>
    {
        await game.Start();
        // The callback opens the second dialog. Reaching 乙 later proves that the quit question has
        // not lost the callback of the first.
        Dialogs.OpenDialog1Button("一", "甲", () => Dialogs.OpenDialog2Button("二", "乙"));
        await game.Press(Key.Escape);
        // The second press must not stack another quit question: a single cancel below already
        // leads back to 甲.
        await game.Press(Key.Escape);
        Assert.Equal("是否離開遊戲？", Dialogs.dialogUI.contentText.Value);

        await game.Tap(Second);
        Assert.Equal("甲", Dialogs.dialogUI.contentText.Value);
        await game.Tap(First);
        Assert.Equal(("乙", "確定", "取消"), (Dialogs.dialogUI.contentText.Value, game.Text(First), game.Text(Second)));

        await game.Press(Key.Escape);
        await game.Tap(First);
        Assert.True(Loop.IsQuitting);
    });

    [Fact]
    public void DoubleTapDoesNotAnswerTheNextDialog() => GameClient.Play(async game =>
    {
        await game.Start();
        var isAnswered = false;
        Dialogs.OpenDialog2Button("一", "甲", () => Dialogs.OpenDialog2Button("二", "乙", () => isAnswered = true));
        await game.Tap(First);
        // Press and release follow the first tap with no frame awaited between them, like the
        // second half of a double tap, when the next dialog has just opened.
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(5);
        Assert.Equal(("乙", false), (game.Text("dialogUI/Box/contentText"), isAnswered));
        // The protection is temporary: a later, separate tap does answer the second dialog.
        await game.Tap(First);
        Assert.True(isAnswered);
    });

    [Fact]
    public void RejectedTextCanBeCorrected() => GameClient.Play(async game =>
    {
        await game.Start();
        await BannedWordsPreset.Instance.InitializeAsync();
        var names = new List<string>();
        Dialogs.OpenInputFieldUI(new InputRequest("隊名", 10, names.Add) { CanCancel = false });

        // The player can continue typing without another tap.
        await game.Tap("inputFieldUI/Box/Buttons/m_okButton");
        // Empty input brings up just the short reminder. No dialog opens, which is why the typing
        // can go on.
        Assert.Equal((Tools.GetSystemText(SystemText.CannotBeEmpty), null), (game.Text("systemRemindUI"), game.Text("dialogUI")));
        await game.Type("霧😀");
        await game.Tap("inputFieldUI/Box/Buttons/m_okButton");
        Assert.Equal(Tools.GetSystemText(SystemText.IncludeIrregularChar), game.Text("dialogUI/Box/contentText"));
        await game.Tap(First);
        Assert.Empty(names);

        await game.Tap("inputFieldUI/Box/Field/m_inputField");
        // The emoji takes two UTF-16 units, and one Backspace has to remove both to leave "霧".
        await game.Press(Key.Backspace);
        await game.Type("中的燈ab𠮷");
        await game.Press(Key.Enter);
        // "霧" and the newly typed text make up the name, but the final 𠮷 is not accepted into it.
        // Enter confirms like the button and closes the field.
        Assert.Equal(["霧中的燈ab"], names);
        Assert.Null(game.Text("inputFieldUI"));
    });
}
