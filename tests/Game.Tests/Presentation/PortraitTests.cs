/*
 * Checks portraits that are rendered through a camera of their own into the picture of a UI image,
 * and the moods of such figures. The constructor opens the game content, because the tests load
 * real prefabs by name. World.Run completes an asynchronous load before the test goes on, so the
 * captured template is set when it is used. After that, world.Step advances the scene.
 */
namespace Kelto.Tests;

public sealed class PortraitTests : IDisposable
{
    readonly World world = new();

    public PortraitTests() => GameContent.Open();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(1920, 1080, 1)]
    [InlineData(1440, 1080, 1.2f)]
    [InlineData(1280, 540, 1)]
    public void PortraitFillsItsImageOnEveryScreen(int width, int height, float scale)
    {
        Screen.Resize(width, height);
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.IsOrthographic = true;
        var image = Screens.Canvas(CanvasMode.Camera, eye).AddChild<RawImage>("Image", -300, 0, 580, 928);
        SceneObject? template = null;
        world.Run(async () => template = await SpineTools.GetSpinePrefab("luo-hanting_full"));
        var portrait = SpineTools.CreateSpineObjWithRenderTexture(template!, 1, image.Object, SpineTools.CamOSizeType.MainScene);
        // A second portrait on the same image shows that the two are kept apart: below, it must
        // lie outside the depth range of the first one's camera.
        var other = SpineTools.CreateSpineObjWithRenderTexture(template!, 1, image.Object, SpineTools.CamOSizeType.MainScene);
        // The image is scaled after the portraits were created, so the texture size must be
        // adapted during the steps.
        image.Transform.LocalScale = new Vector3(scale, scale, 1);
        world.Step(2);

        var camera = portrait.spineCamera!;
        // World units per screen pixel. If an image is 2 units tall and a pixel is 0.01 units, its
        // texture must be 200 pixels tall, give or take one.
        var onScreen = eye.GetVisibleHeight(0) / height;
        Assert.Equal(928 * image.Transform.WorldScale.Y / onScreen, camera.Target!.Height, 1f);
        var bounds = portrait.GetBelow<PuppetRenderer>()!.Bounds;
        var (feet, head) = (camera.WorldToScreen(bounds.Min), camera.WorldToScreen(bounds.Max));
        // The feet must be in the lowest 6 % of the texture and the head in the top 8 %, so the
        // figure fills the height without being cut off.
        Assert.InRange(feet.Y / camera.Target.Height, 0, 0.06f);
        Assert.InRange(head.Y / camera.Target.Height, 0.92f, 1);
        Assert.InRange(feet.Z, camera.Near, camera.Far);
        Assert.NotInRange(camera.WorldToScreen(other.Transform.Position).Z, camera.Near, camera.Far);

        portrait.Release();
        other.Release();
        world.Step();
        Assert.True(!camera.Exists() && !portrait.Exists() && image.Picture is null);
    }

    [Fact]
    public void LightingFollowsFaceAtAnyScale()
    {
        var image = Screens.Canvas().AddChild<RawImage>("Image", 0, 0, 1140, 840);
        SceneObject? template = null;
        world.Run(async () => (template, image.Material) = (await SpineTools.GetSpinePrefab("luo-hanting_full"), await Assets.Load<Material>("on_stage.mat")));
        var portrait = SpineTools.CreateSpineObjWithRenderTexture(template!, 1, image.Object, SpineTools.CamOSizeType.Near);
        // Read before the image grows by half. The value must come out nearly the same afterwards,
        // so it may not depend on the scale.
        var face = image.Material!.Get<Vector4>("_Face");
        image.Transform.LocalScale = new Vector3(1.5f, 1.5f, 1);
        world.Step();
        portrait.UpdateFaceLight();
        // The portrait is breathing, so the position differs slightly.
        Assert.True(Vector4.Distance(face, image.Material.Get<Vector4>("_Face")) < 0.02f);
    }

    [Fact]
    public void HiddenPortraitCompletesMoodChange()
    {
        SceneObject? template = null;
        world.Run(async () => template = await SpineTools.GetSpinePrefab("luo-hanting_full"));
        var face = template!.Copy().Add<PortraitExpression>();
        face.SetMood("joy", toRight: false, isImmediate: true);
        Assert.True(IsChanged());
        face.SetMood("", toRight: false, isImmediate: false);
        // No step runs between here and the check, so the gradual change can only be completed by
        // switching the object off and on.
        face.Object.ActiveSelf = false;
        face.Object.ActiveSelf = true;
        Assert.False(IsChanged());

        bool IsChanged() => face.GetAllBelow<PuppetPart>().Exists(static part => part.CurrentLook is not null);
    }

    [Theory]
    [InlineData("luo-hanting_full")]
    [InlineData("yu-wanzhao_full")]
    [InlineData("luo-hanting_bath_full")]
    public void PortraitHoldsWeaponOnlyInReadyMood(string name)
    {
        SceneObject? template = null;
        world.Run(async () => template = await SpineTools.GetSpinePrefab(name));
        var face = template!.Copy().Add<PortraitExpression>();
        face.IsAtEase = true;

        // The same figure goes through the three moods in turn, so the last call also shows that
        // the weapon comes back after being away.
        Assert.False(HoldsWeapon(""));
        Assert.False(HoldsWeapon("anger"));
        Assert.True(HoldsWeapon("ready"));

        bool HoldsWeapon(string mood)
        {
            face.SetMood(mood, toRight: false, isImmediate: true);
            // Inactive parts are included because Single would throw if a hidden weapon were left
            // out. The weapon counts as held only if it is active and has no special look.
            return face.GetAllBelow<PuppetPart>(withInactive: true).Single(static part => part.Object.Name == "weapon") is { Object.ActiveSelf: true, CurrentLook: null };
        }
    }
}
