/*
 * Plays the team editor through a running game client and checks the team data, the screen and
 * what gets saved. Enter opens the team screen and waits for the member cards; after that, tests
 * act by taps or change the team data directly. Members reads the first team, where 0 marks an
 * empty slot. Leaving the screen, opening another place, returning to the title and closing the
 * game must each save the edits, so the tests of saving go through one of these before they check
 * the result.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class TeamEditorTests
{
    const string Cards = "Units/GridManager/Viewport/Content/";

    static TeamNetwork Teams => User.TeamNetwork;

    static long[] Members => Teams.teamList[0].GetMembers();

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Teams");
        await game.Until(static () => Scenes.FindObject("Member(Clone)") is not null);
    }

    /// <summary>ID of a unit that is in no team.</summary>
    static long Spare => User.SabrelNetwork.SabrelDict.Keys.First(static id => !Teams.GetAllSBIDWithinAnyTeam().Contains(id));

    static Task TapCard(GameClient game, long id)
    {
        // Renaming the card gives it a path that can be tapped. One card at a time should have
        // this name.
        Scenes.Find<CharacterListUI>()!.slotDict[id].Object.Name = "Wanted";
        return game.Tap(Cards + "Wanted");
    }

    [Fact]
    public void SelectedUnitFillsFreeSlotAndIsSavedOnReturn() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (before, spare) = (Members, Spare);
        await game.Tap("Member(Clone)/Ground");
        // Tapping a unit that is already in the team takes it out, which frees the second slot for
        // the spare one.
        await TapCard(game, before[1]);
        // Otherwise the path of the next tap would match two cards.
        Scenes.FindObject(Cards + "Wanted")!.Name = "Left";
        await TapCard(game, spare);
        await game.Tap("Bar/OK");
        Assert.Equal([before[0], spare, .. before[2..]], Members);

        await game.Tap("TeamEditor/Page/Top/Back");
        await game.Until(static () => Teams.ModifiedTeamList.Count == 0 && MainManager.GetInstance()!.IsNowShowUI(MainManager.GetInstance()!.mainUIControl));
        Assert.Contains(spare, User.Player.TeamUsedSBs!);
    });

    [Fact]
    public void TeamHasTheNameThatTheFieldAccepts() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("Summary/Rename");
        // The text has 16 characters and the field keeps 14, which cuts the last two letters.
        Scenes.Find<InputFieldUI>()!.m_inputField.Value = "Night Travellers";
        await game.Tap("m_okButton");
        Assert.Equal("Night Travelle", TeamNames.Get(0));
    });

    [Fact]
    public void DraggedMemberSwapsSlots() => GameClient.Play(async game =>
    {
        await Enter(game);
        var faces = Scenes.FindAll<TeamTab>()[0].faces;
        // Gives left and right real sprites to compare; with two missing ones the swap couldn't be
        // seen.
        await game.Until(() => faces[0].Sprite.Exists() && faces[1].Sprite.Exists());
        var (before, left, right) = (Members, faces[0].Sprite, faces[1].Sprite);

        InputFeed.MovePointer(MiddleOf(0));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // Frames must pass between press, move and release, so that the game sees a drag and not
        // just its final state.
        await game.Frames(2);
        InputFeed.MovePointer(MiddleOf(1));
        await game.Frames(2);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(() => faces[0].Sprite == right && faces[1].Sprite == left);
        Assert.Equal([before[1], before[0], .. before[2..]], Members);

        static Vector2 MiddleOf(int place) => Scenes.FindAll<TeamMemberCard>().Single(card => card.index == place).Object.Rect.GetScreenCenter();
    });

    [Fact]
    public void TeamIsClearedOnlyAfterConfirmation() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("Summary/Clear");
        // button2 refuses and button1 confirms, here and in the dialogs of the other tests.
        await game.Tap("dialogUI/Box/Buttons/button2");
        Assert.DoesNotContain(0, Members);
        await game.Tap("Summary/Clear");
        await game.Tap("dialogUI/Box/Buttons/button1");
        Assert.All(Members, static id => Assert.Equal(0, id));
        Assert.False(Scenes.Find<TeamUI>()!.clearTeamButton.Interactable);
    });

    [Fact]
    public void TeamIsSavedWhenShortcutOpensOtherPlace() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (spare, original) = (Spare, Members[0]);
        // Changes the data behind the screen's back, so the save has to come from opening the spa.
        Teams.CurrentTeam[0] = spare;
        ButtonFunctionTools.OpenSpaScene();
        await game.Until(static () => SpaScene.SpaManager.GetInstance() is { IsInitDone: true });
        Assert.Contains(spare, User.Player.TeamUsedSBs!);
        Assert.DoesNotContain(original, User.Player.TeamUsedSBs!);
    });

    [Fact]
    public void TeamIsSavedOnReturnToTitle() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (spare, root) = (Spare, GameManager.GetInstance());
        Teams.teamList[0][0] = spare;
        ButtonFunctionTools.ConfirmRelogin();
        await game.Tap("dialogUI/Box/Buttons/button1");
        // The old GameManager has been initialised too, so the flag alone would end the wait at
        // once. The instance must also differ from root.
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != root);
        await game.Tap("m_loginButton");
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
        Assert.Equal(spare, Members[0]);
    });

    [Fact]
    public void TeamIsSavedWhenGameCloses() => GameClient.Play(async game =>
    {
        await Enter(game);
        var spare = Spare;
        Teams.teamList[0][0] = spare;
        // The save must be complete before ShutDown, because the restarted game gets its teams
        // from the saved state.
        Assert.True(await UnsavedChanges.SaveOrAsk());
        Loop.ShutDown();
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
        Assert.Equal(spare, Members[0]);
    });

    [Fact]
    public void UnitOfOtherTeamMovesOnlyAfterConfirmation() => GameClient.Play(async game =>
    {
        await Enter(game);
        var wanted = Members[2];
        await game.Tap("Summary/Next");
        await game.Tap("Member(Clone)/Ground");
        await TapCard(game, wanted);
        await game.Tap("dialogUI/Box/Buttons/button2");
        Assert.Contains(wanted, Members);
        await game.Tap(Cards + "Wanted");
        await game.Tap("dialogUI/Box/Buttons/button1");
        // The unit leaves the first team on confirmation, before OK is tapped.
        await game.Until(() => !Members.Contains(wanted));
        await game.Tap("Bar/OK");
        Assert.Equal(wanted, Teams.teamList[1][0]);
    });

    [Fact]
    public void DuplicateCharacterIsUnselectableOnlyForTeam() => GameClient.Play(async game =>
    {
        await Enter(game);
        var units = User.SabrelNetwork;
        // Unit 99 has the PresetID of the first member, which makes it a second copy of the same
        // character.
        units.AddSabrelToDict(new Sabrel { ID = 99, PresetID = units.SabrelDict[Members[0]].PresetID });
        await game.Tap("Member(Clone)/Ground");
        // Taking one member out leaves 4 of 5, so a full team can't be the reason for the mask on
        // unit 99.
        await TapCard(game, Members[1]);
        var list = Scenes.Find<CharacterListUI>()!;
        // The list is updated in the same way when the player returns from the page of a unit.
        CharacterListUIControl.GetInstance()!.RefreshInfo();
        Assert.Equal(("4/5", true), (game.Text("Count/Numbers"), list.slotDict[99].IsUnselectableMaskActive));
        await game.Tap("Ways/Toggle");
        await game.Tap("Places/Row/Main");
        await game.Tap("Buttons/Armory");
        await game.Until(() => game.Text("Count/Numbers") == "7/50");
        Assert.False(list.slotDict[99].IsUnselectableMaskActive);
    });

    [Fact]
    public void TeamScreenShowsRecoveredFatigue() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        // Set before the team screen opens, since opening it applies the recovery. A day is enough
        // to use up 300, and the result stops at 0.
        var unit = User.SabrelNetwork.SabrelDict[Members[0]];
        (unit.Fatigue, unit.FatigueChangeTime) = (300, GameTimeController.Now.AddDays(-1));
        await game.Tap("Buttons/Teams");
        await game.Until(static () => Scenes.FindObject("Member(Clone)") is not null);
        Assert.Equal(0, unit.Fatigue);
    });
}
