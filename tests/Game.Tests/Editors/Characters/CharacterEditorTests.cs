using Kelto.Editors;
using RTE.CharacterEditor;

namespace Kelto.Tests;

/// <summary>The character editor with the real content. These tests save nothing.</summary>
public sealed class CharacterEditorTests : IDisposable
{
    readonly World world = new();

    public CharacterEditorTests()
    {
        world.Open("CharacterEditor", hasSources: true);
        world.Run(async () =>
        {
            await Choose("耿朱纓");
        });
    }

    static CharacterEditorMainManager Editor => Scenes.Find<CharacterEditorMainManager>()!;

    static EditCompleteMenuUI Keys => Editor.editComplete;

    public void Dispose() => world.Dispose();

    /// <summary>Adds, moves and deletes an event of an animation. It must take effect at its time, and closing the window asks about the change.</summary>
    [Fact]
    public void AnimationEventTakesEffectAtItsTime() => world.Run(async () =>
    {
        await Play("AtkFall01_01");
        Editor.player.IsPlaying = false;
        Editor.player.Time = 0.2f;
        await InputFeed.Tap("Tracks/Face/Add");
        var face = Assert.IsType<FaceKey>(Assert.Single(Editor.player.Motion!.Lanes(BattleFXMainType.General)[3].Keys));
        Assert.Equal((0.2f, KeyKind.Face, true), (face.time, Keys.Kind, Editor.HasChanges));
        var row = Keys.row.Object.Parent!.GetBelow<KeyRow>()!;
        row.face.Value = (int)FaceExpressionBattle.Face4;
        // The timeline also shows events of other types than the list. Dragging an event changes its time.
        Keys.keyTypeDropdown.Value = (int)KeyKind.Sound;
        var mark = Scenes.FindObject("Tracks/Face/Lane/Key(Clone)")!.Rect;
        await Drag(mark.GetScreenCenter(), new Vector2(mark.AnchoredPosition.X / 2, 0));
        Assert.Equal((0.3f, KeyKind.Face), (face.time, Keys.Kind));
        Assert.Equal("0.3", row.time.Value);

        // Reject a time after the end of the animation, because a battle would wait for it.
        Type(row.time, "17");
        Assert.Equal((0.3f, "0.3"), (face.time, row.time.Value));

        Editor.player.Time = 0.25f;
        Assert.Equal(FaceExpressionBattle.Face1, Editor.ParamCtrlSystem.CurrentCharacter!.currentExpression);
        Editor.player.IsPlaying = true;
        await MainThread.Until(static () => Editor.player.Time is > 0.3f and < 0.5f);
        Assert.Equal(FaceExpressionBattle.Face4, Editor.ParamCtrlSystem.CurrentCharacter.currentExpression);

        UnsavedChanges.Quit();
        await InputFeed.Tap("Sheet/No");
        await MainThread.Until(static () => !Questions.AreOpen);
        Assert.False(Loop.IsQuitting);
        InputFeed.Set(Key.Delete, isDown: true);
        await MainThread.Until(static () => !Editor.HasChanges);
        Assert.True(await UnsavedChanges.SaveOrAsk());
    });

    /// <summary>A double click on a track adds an event at that time. A click on a part of the body attaches the effect there.</summary>
    [Fact]
    public void DoubleClickAddsEventAtPointer() => world.Run(async () =>
    {
        await Play("CloseAtk01_02");
        Editor.player.IsPlaying = false;
        var lane = Scenes.FindObject("Tracks/General/Lane")!.Rect;
        for (var i = 0; i < 2; i++) await Drag(lane.GetScreenCenter(), Vector2.Zero);
        var effect = Assert.IsType<EffectKey>(Assert.Single(Editor.player.Motion!.Lanes(BattleFXMainType.General)[0].Keys));
        Assert.Equal((0.3f, 0.3f, BodyParts.RightHand), (effect.time, Editor.player.Time, effect.bodyParts));
        // All events must be inside their tracks, including the unchanged ones.
        Assert.All(Keys.timeline.GetAllBelow<RTE.KeyMark>(), static mark => Assert.True(((RectTransform)mark.Transform).AnchoredPosition.X >= 0));
        // Use the foot, because a hand can cover the point above the head.
        var foot = Editor.points.GetAllBelow<Toggle>()[(int)BodyParts.LeftFoot];
        await Drag(((RectTransform)foot.Transform).GetScreenCenter(), Vector2.Zero);
        Assert.Equal(BodyParts.LeftFoot, effect.bodyParts);
    });

    /// <summary>Copies the events of an animation to another character. Each character then has her own events.</summary>
    [Fact]
    public void EventsCanBeCopiedToAnotherCharacter() => world.Run(async () =>
    {
        await Play("Cheering");
        var cheer = Editor.player.Motion!.Lanes(BattleFXMainType.General)[3].Add(0.5f);
        await InputFeed.Tap("Copying/Copy");
        await InputFeed.Tap("Title/Home");
        await Choose("檀青禾");
        await Play("Cheering");
        await InputFeed.Tap("Copying/Paste");
        var copy = Assert.Single(Editor.player.Motion!.Lanes(BattleFXMainType.General)[3].Keys, static key => key.time == 0.5f);
        Assert.NotSame(cheer, copy);
    });

    /// <summary>Plays all home animations one after another. The character stays where the author has moved her, with and without an animation.</summary>
    [Fact]
    public void AllHomeAnimationsPlayInTurn() => world.Run(async () =>
    {
        await InputFeed.Tap("Modes/Dorm");
        await InputFeed.Tap("Combine/PlayAll");
        var states = Editor.ParamCtrlSystem.CurrentAnimator!.Layers[0].States;
        foreach (var state in states.Append(states[0]))
        {
            await MainThread.Until(() => Editor.player.Motion!.Name == state.Name);
            await MainThread.NextFrame();
            Assert.True(Editor.ParamCtrlSystem.CurrentCharacter!.IsPlayingAnimation(state.Name));
            Editor.player.Time = Editor.player.Motion!.Length - 0.01f;
        }

        var animator = Editor.ParamCtrlSystem.CurrentCharacter!.Animator!;
        var (controller, spot) = (animator.Controller, Editor.nowCharacter.Transform);
        await InputFeed.Tap("View/TPose");
        Assert.Null(animator.Controller);
        await Drag(OnScreen(spot.Position + Vector3.UnitY * 0.4f), OnScreen(new Vector3(1.2f, 0.4f, 0)) - OnScreen(spot.Position + Vector3.UnitY * 0.4f));
        Assert.InRange(spot.Position.X, 0.9f, 1.5f);
        Assert.Equal(0, spot.Position.Y, 0.01f);
        await InputFeed.Tap("View/TPose");
        Assert.Same(controller, animator.Controller);

        static Vector2 OnScreen(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;
    });

    /// <summary>Changes of the weapon are visible at once, and the current animation continues.</summary>
    [Fact]
    public void WeaponChangesDuringAnimation() => world.Run(async () =>
    {
        await Play("Cheering");
        await InputFeed.Tap("Pages/Base");
        var speed = Editor.editBase.route.GetAllBelow<MemberRow>().First(static row => row.label.Value == "移動速度").number;
        foreach (var invalidText in (string[])["", "0", "-3", "NaN"])
        {
            Type(speed, invalidText);
            Assert.False(Editor.HasChanges);
        }
        var before = Editor.ParamCtrlSystem.CurrentCharacterInstance;
        Editor.editBase.rightWDropdown.Value = Array.IndexOf(Editor.editBase.rightWDropdown.Options, "hammer");
        await MainThread.Until(() => Editor.ParamCtrlSystem.CurrentCharacterInstance != before);
        await MainThread.NextFrame();
        var now = Editor.ParamCtrlSystem.CurrentCharacter!;
        Assert.Equal(("hammer(Clone)", true, true), (now.RightWeaponGameObject!.Name, now.IsPlayingAnimation("Cheering"), Editor.HasChanges));

        // An event hides the weapon in this animation, but not in others.
        ((WeaponKey)Editor.player.Motion!.Lanes(BattleFXMainType.General)[2].Add(0)).visibility = WeaponVisibility.Disappear;
        Editor.player.Restart();
        Assert.False(now.RightWeaponGameObject.ActiveSelf);
        await Play("CloseAtk01_02");
        Assert.True(now.RightWeaponGameObject.ActiveSelf);

        await InputFeed.Tap("Modes/Dorm");
        Assert.False(now.RightWeaponGameObject.ActiveSelf);
        await Play("SitTea");
        Assert.True(now.IsPlayingAnimation("SitTea"));
    });

    static void Type(InputField field, string text)
    {
        field.Focus();
        field.Value = text;
        field.Leave();
    }

    static async Task Choose(string name)
    {
        await MainThread.Until(static () => Scenes.Find<SelectMenuUI>() is not null);
        Scenes.Find<SelectMenuUI>()!.search.Value = name;
        await InputFeed.Tap("List/Viewport/Content/CharacterFileButton(Clone)/Toggle");
        await InputFeed.Tap("Sheet/Yes");
        await MainThread.Until(() => Editor.title.Value == name);
    }

    static async Task Play(string animationName)
    {
        Editor.motions.search.Value = animationName;
        await InputFeed.Tap("Motions/List/Viewport/Content/ToolRow(Clone)");
        await MainThread.Until(() => Editor.player.Motion?.Name == animationName);
        await MainThread.NextFrame();
    }

    static async Task Drag(Vector2 from, Vector2 movement)
    {
        InputFeed.MovePointer(from);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await MainThread.Delay(0.1);
        for (var i = 1; i <= 4; i++)
        {
            InputFeed.MovePointer(from + movement * i / 4);
            await MainThread.NextFrame();
        }
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await MainThread.Delay(0.1);
    }
}
