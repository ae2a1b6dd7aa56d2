/*
 * Plays the part of an author who opens the attack preview, picks targets and positions with the
 * pointer, and starts attacks. The constructor opens the character editor, loads a character and
 * enters the preview, and xUnit constructs the class anew for each test, so each test begins in a
 * freshly opened preview. Pointer input goes through Drag, which turns scene positions into pixels
 * with the main camera, while the assertions read the state of the preview directly. Waiting is
 * part of the tests: models, layout and attacks need several frames.
 */
using Kelto.Editors;
using RTE.CharacterEditor;

namespace Kelto.Tests;

/// <summary>The attack preview of the character editor, operated with the mouse.</summary>
public sealed class PreviewAttackTests : IDisposable
{
    const string Route = "PreviewAttackMenu/PreviewSetting/Route/";

    readonly World world = new();

    public PreviewAttackTests()
    {
        world.Open("CharacterEditor", hasSources: true);
        world.Run(async () =>
        {
            await InputFeed.Tap("List/Viewport/Content/CharacterFileButton(Clone)/Toggle");
            await InputFeed.Tap("Sheet/Yes");
            await Enter();
        });
    }

    /// <summary>
    /// Searches the scene again at each access, so that after leaving and returning the tests read
    /// the preview that is open now.
    /// </summary>
    static PreviewAttackSystem PreviewSystem => Scenes.Find<PreviewAttackSystem>()!;

    static AttackPreview Preview => PreviewSystem.Preview;

    public void Dispose() => world.Dispose();

    [Fact]
    public void MouseSelectsPositionsAndTargets() => world.Run(async () =>
    {
        // No target has been chosen yet, so the button must not start an attack.
        await InputFeed.Tap("PreviewAttackMenu/ButtonAttack");
        Assert.False(Preview.IsRunning);

        await InputFeed.Tap(Route + "ButtonTarget");
        var enemy = Preview.Foes.First();
        await Click(enemy.Position + Vector3.UnitY);
        Assert.Equal([enemy], Preview.Targets);
        // The second click on the same foe removes it. This leaves the list empty for the next
        // step: if a click with Alt still selected, the foe would be back in it.
        await Click(enemy.Position + Vector3.UnitY);
        Assert.Empty(Preview.Targets);
        InputFeed.Set(Key.LeftAlt, isDown: true);
        await Click(enemy.Position + Vector3.UnitY);
        InputFeed.Set(Key.LeftAlt, isDown: false);
        Assert.Empty(Preview.Targets);

        // A click on the boulder of the creek selects a landing position on top of it.
        await PreviewSystem.ChangeBattleScene(Array.IndexOf(PreviewSystem.BattleScenes, "arena_creek"));
        await MainThread.NextFrame();
        await InputFeed.Tap(Route + "ButtonEndPos");
        await Click(new Vector3(-3.7f, 1, -4.6f));
        Assert.Equal(1, Preview.Landing.Y);

        // A short press must not move the attacker, even if the pointer moves a little.
        await InputFeed.Tap(Route + "ButtonStartPos");
        var start = Preview.Start;
        // Both drags follow the same path and differ only in how long the button rests first: 0.1
        // must count as a click, 0.5 as a move.
        await Drag(start + Vector3.UnitY, new Vector3(-4, 0, 2), 0.1);
        Assert.Equal(start, Preview.Start);
        await Drag(start + Vector3.UnitY, new Vector3(-4, 0, 2), 0.5);
        // The preview learns the destination only as a pointer position in pixels, so the result
        // is compared with a tolerance.
        Assert.True(Vector3.Distance(new Vector3(-4, 0, 2), Preview.Start) < 0.05f);
        Assert.Equal(Preview.Start, Preview.Attacker!.model!.Transform.Position);
    });

    /// <summary>Leaves the preview during an attack, changes the character and returns. The preview must show the changes and still have its target.</summary>
    [Fact]
    public void LeavingDuringAttackKeepsTargets() => world.Run(async () =>
    {
        await InputFeed.Tap(Route + "ButtonTarget");
        await Click(Preview.Foes.First().Position + Vector3.UnitY);
        await InputFeed.Tap("PreviewAttackMenu/ButtonAttack");
        // Lets the attack get under way. Without the check below, the test could leave an idle
        // preview and prove nothing about interruption.
        await MainThread.Delay(0.6);
        Assert.True(Preview.IsRunning);
        await InputFeed.Tap("PreviewAttackMenu/ToolBar/Title/Home");
        Assert.False(Preview.IsRunning);
        var editor = Scenes.Find<CharacterEditorMainManager>()!;
        Assert.True(editor.nowCharacter.ActiveInHierarchy && editor.motions.IsRunning);
        Assert.Null(Scenes.Find<PreviewAttackMenuUI>());

        var edited = editor.ParamCtrlSystem;
        // The radius and the face key are changed only in the editor. The preview is checked for
        // both after it opens again.
        edited.CurrentBaseAM!.cylinderCollider.radius = 0.8f;
        var attackKeys = edited.GetKeys(edited.CurrentAnimator!.Layers[0].States.First(static state => state.Name == "CloseAtk01_02"));
        ((FaceKey)attackKeys.Lanes(BattleFXMainType.General).First(static lane => lane.Kind == KeyKind.Face).Add(0.1f)).faceExpression = FaceExpressionBattle.Face4;
        // A double click must create only one attacker.
        editor.tryAttack.Clicked!();
        editor.tryAttack.Clicked();
        await WaitForPreview();
        Assert.Single(PreviewSystem.modelGroup.Transform.Children, static child => child.Object.Name == "Attacker");
        Assert.Single(Preview.Targets);
        Assert.Equal(0.8f, Preview.Attacker!.ColliderRadius);
        await InputFeed.Tap("PreviewAttackMenu/ButtonAttack");
        // Face4 comes from the key added above, so its appearance shows that the attack plays the
        // edited keys.
        await MainThread.Until(static () => Preview.Attacker!.model!.currentExpression == FaceExpressionBattle.Face4);
        Assert.True(Preview.IsRunning);
        await MainThread.Until(static () => !Preview.IsRunning);
        Assert.Equal(Preview.Landing, Preview.Attacker.model!.Transform.Position);

        // Another battle scene brings its own foes, so the old targets must be dropped. All three
        // conditions are awaited together because the foes and their models arrive over several
        // frames.
        Scenes.Find<PreviewAttackMenuUI>()!.battleSceneDropdown.Value = 2;
        await MainThread.Until(static () => Preview.Foes.Count == 5 && Preview.Foes.All(static enemy => enemy.model is not null) && Preview.Targets.Count == 0);
    });

    static async Task Enter()
    {
        await MainThread.Until(static () => Scenes.Find<CharacterEditorMainManager>()!.tryAttack.Interactable);
        await InputFeed.Tap("Buttons/ButtonPreviewAttack");
        await WaitForPreview();
    }

    static async Task WaitForPreview()
    {
        await MainThread.Until(static () => PreviewSystem.IsOpen && Preview.Foes.Count == 5 && Preview.Foes.All(static enemy => enemy.model is not null));
        // Wait for the layout of the menu.
        await MainThread.Delay(0.2);
    }

    static Task Click(Vector3 place) => Drag(place, place, 0);

    /// <summary>
    /// The pointer rests at the first position for the held time with the button down, and moves
    /// only afterwards. The frames between the steps let the game see each state of the input
    /// separately.
    /// </summary>
    static async Task Drag(Vector3 from, Vector3 to, double held)
    {
        Point(from);
        await MainThread.NextFrame();
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await MainThread.NextFrame();
        await MainThread.Delay(held);
        Point(to);
        await MainThread.NextFrame();
        await MainThread.NextFrame();
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await MainThread.NextFrame();
        await MainThread.NextFrame();

        static void Point(Vector3 place)
        {
            // Projects at the moment of the call, so the destination of a drag uses the camera as
            // it is after the hold.
            var pixel = Camera.Main!.WorldToScreen(place);
            InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
        }
    }
}
