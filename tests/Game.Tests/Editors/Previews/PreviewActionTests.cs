/*
 * Operates the action previewer through simulated taps and mouse input and checks the resulting
 * state of the preview. The constructor opens the screen, chooses a character and waits until it
 * is the attacker. Each test is an asynchronous method inside world.Run, so frames pass while it
 * awaits. A test taps a mode button and then clicks in the arena: ToScreen turns a position into
 * pixels, and Drag turns pixels into a press, a movement and a release. Tool, Preview and Blocks
 * then give the current state.
 */
using Kelto.Editors;
using RTE.CharacterEditor;

namespace Kelto.Tests;

/// <summary>Previews of attacks between blocks that the author places with the mouse.</summary>
public sealed class PreviewActionTests : IDisposable
{
    /// <summary>
    /// The digit at the end is part of the button's object name, so a change of the buttons in the
    /// screen must be repeated here.
    /// </summary>
    const string Modes = "PreviewTopUI/Button", OneHigh = Modes + "0", TwoHigh = Modes + "1", Foe = Modes + "2", Pick = Modes + "3", Play = Modes + "4", Clear = Modes + "5";

    /// <summary>
    /// All lie on the floor at height 0. Tests add height to click on a body or on top of a block.
    /// </summary>
    static readonly Vector3 enemyPosition = new(2.5f, 0, -0.6f), landing = new(0.3f, 0, -3), aside = new(-3.8f, 0, 0.3f), between = new(0.4f, 0, -1);

    readonly World world = new();

    public PreviewActionTests()
    {
        world.Open("ActionPreviewer", hasSources: true);
        world.Run(async () =>
        {
            await InputFeed.Tap("List/Viewport/Content/CharacterFileButton(Clone)/Toggle");
            await InputFeed.Tap("Sheet/Yes");
            // The taps only start the loading, and the tests use Preview.Attacker without a null
            // check.
            await MainThread.Until(static () => Preview.Attacker is not null);
            await MainThread.Delay(0.2);
        });
    }

    static PreviewAction Tool => Scenes.Find<PreviewAction>()!;

    static AttackPreview Preview => Tool.stage.Preview;

    /// <summary>
    /// Searches the scene at each access, so placed and removed blocks show without a refresh.
    /// </summary>
    static PreviewBlock[] Blocks => [.. Scenes.FindAll<PreviewBlock>()];

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The attacker must jump over the block and land at the landing position. Placing another block during the attack stops it and returns the attacker to the
    /// start.
    /// </summary>
    [Fact]
    public void AttackerAvoidsBlockOnItsPath() => world.Run(async () =>
    {
        await SelectTargetAndLanding();
        await InputFeed.Tap(TwoHigh);
        // At (-4, 0, -1) the block is off the attacker's way. Dragging it 4.4 along X to (0.4, 0,
        // -1) must then change the predicted animations.
        var beside = between with { X = -4 };
        await Click(beside);
        var block = Assert.Single(Blocks);
        var predictedAnimations = Preview.Motions.ToArray();
        // Grips the block's handle 60 canvas units to the right of its centre. The canvas scale
        // converts them to pixels: at scale 1.5 they are 90.
        var grip = ToScreen(block.Transform.Position) + Vector2.UnitX * 60 * Canvas.Above(Tool.handles.Transform)!.Scale;
        await Drag(grip, grip + ToScreen(between) - ToScreen(beside));
        Assert.True(Vector3.Distance(between, block.Transform.Position) < 0.1f);
        Assert.NotEqual(predictedAnimations, Preview.Motions);

        await InputFeed.Tap(Play);
        var model = Preview.Attacker!.model!.Transform;
        // The attack may start some frames after the tap. Without wasThere, the loop could end
        // before the first frame of the attack and check nothing.
        for (var wasThere = false; Preview.IsRunning || !wasThere; await MainThread.NextFrame())
        {
            wasThere |= Preview.IsRunning;
            // The point is 0.05 above the model's position, so standing on top of the block does
            // not count as being inside it.
            Assert.False(block.Solid.ContainPoint(model.Position + Vector3.UnitY * 0.05f));
        }
        Assert.Equal(Preview.Landing, model.Position);

        await InputFeed.Tap(Play);
        await MainThread.Delay(0.6);
        Assert.True(Preview.IsRunning && model.Position != Preview.Start);
        // Tapping the mode button is enough to stop the attack; no click in the arena follows.
        await InputFeed.Tap(OneHigh);
        Assert.False(Preview.IsRunning);
        Assert.Equal(Preview.Start, model.Position);
    });

    /// <summary>
    /// A double click removes a block, but not the attacker or objects of the arena. On a perch, the attacker has the standing animation for perches.
    /// </summary>
    [Fact]
    public void ClicksPlaceSelectAndRemoveBlocks() => world.Run(async () =>
    {
        await InputFeed.Tap(Play);
        // The text says that no enemy was clicked. The next click only closes this message, so
        // there is still no block after it.
        Assert.Equal("沒有點擊敵人", Tool.errorText.Value);
        await Click(aside);
        Assert.Equal((PreviewActionMode.SetOneHighObject, false, 0), (Tool.ActionMode, Tool.errorButton.ActiveSelf, Blocks.Length));

        await Click(aside);
        var block = Assert.Single(Blocks);
        block.IsPerch = true;
        var attackerModel = Preview.Attacker!.model!;
        // Drag at a point above the arrows of the block, which is still selected.
        await Drag(ToScreen(Preview.Start + Vector3.UnitY * 1.4f), ToScreen(aside + Vector3.UnitY * 2.4f));
        // The drag ended 1 higher above the floor than it began, which is the height of the block,
        // so the attacker must now stand on top.
        Assert.Equal(1, Preview.Start.Y);
        Assert.True(attackerModel.IsPlayingAnimation("Stand02"));
        // The pause keeps the next click from forming a double click with the drag. The two clicks
        // after it follow directly and do form one, on the attacker.
        await MainThread.Delay(0.4);
        await Click(Preview.Start + Vector3.UnitY * 0.7f);
        await Click(Preview.Start + Vector3.UnitY * 0.7f);
        Assert.Same(attackerModel, Preview.Attacker.model);

        await Click(aside + new Vector3(0, 0.4f, -0.5f));
        // The pause makes these two single clicks, so the block stays. The third click follows the
        // second directly and removes it.
        await MainThread.Delay(0.4);
        await Click(aside + new Vector3(0, 0.4f, -0.5f));
        Assert.Single(Blocks);
        await Click(aside + new Vector3(0, 0.4f, -0.5f));
        await MainThread.NextFrame();
        Assert.Empty(Blocks);
        // Fails if the terrain still lists the removed block or if the double click destroyed a
        // piece of the arena.
        Assert.DoesNotContain(Preview.Fight.Terrain.AllBattleHDO, static piece => !piece.Exists());
    });

    /// <summary>The next attack plays a new event of an animation, although it is not saved.</summary>
    [Fact]
    public void NextAttackPlaysUnsavedEvent() => world.Run(async () =>
    {
        Tool.tPose.IsOn = true;
        await SelectTargetAndLanding();
        var first = Scenes.FindObject("MotionActionList")!.GetAllBelow<Toggle>().First();
        // The displayed duration must be correct while the character does not move.
        Assert.NotEqual("0.00", first.Object.Child("Note")!.Get<Text>()!.Value);
        // The label is also the animation's name, by which the attack is watched below.
        var movement = first.Object.Child("Text")!.Get<Text>()!.Value;
        first.IsOn = true;
        await InputFeed.Tap("Keys/Kinds/Face");
        await InputFeed.Tap("Keys/Adding/Add");
        Scenes.FindAll<KeyRow>().Single().face.Value = (int)FaceExpressionBattle.Face9;
        // The change must still be unsaved when the attack starts, or the test would prove
        // nothing.
        Assert.True(Tool.HasChanges);
        await InputFeed.Tap(Play);
        await MainThread.Until(() => Preview.IsRunning && Preview.Attacker!.model!.IsPlayingAnimation(movement));
        await MainThread.Delay(0.1);
        Assert.Equal(FaceExpressionBattle.Face9, Preview.Attacker!.model!.currentExpression);
    });

    /// <summary>After a change of the arena, the blocks are gone and the enemies stay.</summary>
    [Fact]
    public void EnemiesStayAfterChangeOfArena() => world.Run(async () =>
    {
        await SelectTargetAndLanding();
        await InputFeed.Tap(OneHigh);
        await Click(aside);
        var enemy = Preview.Foes.Single();
        Scenes.FindObject("PreviewLeftUI/Scene")!.GetAllBelow<Toggle>().Last().IsOn = true;
        // Missing blocks alone do not show that the new arena is ready, so the test also waits for
        // its ground collider.
        await MainThread.Until(static () => Blocks.Length == 0 && Preview.Fight.Terrain.groundBattleCollider is not null);
        await MainThread.Delay(1);
        Assert.Equal([enemy], Preview.Foes);
        await InputFeed.Tap(Play);
        // The text says that no landing was clicked: the enemies survive the change of arena, but
        // the landing must be chosen again.
        Assert.Equal("沒有點擊落地", Tool.errorText.Value);
        await InputFeed.Tap(Clear);
        Assert.Empty(Preview.Foes);
    });

    /// <summary>
    /// The order is fixed: the enemy must have its model before it can be clicked as a target. In
    /// the Pick mode, the first click on its body selects it and the second sets the landing.
    /// </summary>
    static async Task SelectTargetAndLanding()
    {
        await InputFeed.Tap(Foe);
        await Click(enemyPosition);
        await MainThread.Until(static () => Preview.Foes.Count == 1 && Preview.Foes.First().model is not null);
        await InputFeed.Tap(Pick);
        await Click(enemyPosition + Vector3.UnitY * 0.7f);
        await Click(landing);
        Assert.Equal(Preview.Foes, Preview.Targets);
        Assert.True(Vector3.Distance(landing, Preview.Landing) < 0.05f);
    }

    /// <summary>
    /// The var pattern always matches; it only names the result so that X and Y can be taken from
    /// one call.
    /// </summary>
    static Vector2 ToScreen(Vector3 place) => Camera.Main!.WorldToScreen(place) is var pixel ? new(pixel.X, pixel.Y) : default;

    /// <summary>
    /// A click is a drag without movement.
    /// </summary>
    static Task Click(Vector3 place) => Drag(ToScreen(place), ToScreen(place));

    /// <summary>
    /// Frames pass after each step so that the screen sees press, movement and release separately.
    /// One call takes 7 frames, so two calls in a row are close enough to count as a double click.
    /// </summary>
    static async Task Drag(Vector2 from, Vector2 to)
    {
        InputFeed.MovePointer(from);
        await MainThread.NextFrame();
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await MainThread.NextFrame();
        await MainThread.NextFrame();
        InputFeed.MovePointer(to);
        await MainThread.NextFrame();
        await MainThread.NextFrame();
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await MainThread.NextFrame();
        await MainThread.NextFrame();
    }
}
