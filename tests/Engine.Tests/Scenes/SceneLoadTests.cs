/*
 * Follows scenes through loading, activation, unloading and failure. The constructor writes two
 * sprites and three scenes into a content folder and opens it, so each test begins with the same
 * content and no loaded scene. Load starts a load and runs the world until it is done, but leaves
 * the scene inactive; the tests call Activate themselves to see what changes at that moment.
 */
using System.Text;

namespace Engine.Tests;

public sealed class SceneLoadTests : IDisposable
{
    readonly World world = new();
    readonly ContentFolder folder = new();

    class Keeper : Component
    {
        /// <summary>
        /// This runs while the scene's objects are being created, so the object is already kept
        /// when the test unloads its scene.
        /// </summary>
        protected override void OnCreated() => Object.KeepAcrossScenes();
    }

    public SceneLoadTests()
    {
        AddSprite("moon");
        AddSprite("sun");
        AddScene("Night", """<Scene><Image name="Sky" sprite="moon"/><Object name="Below"/></Scene>""");
        AddScene("Day", """<Scene><Keeper name="Sky" sprite="sun"/></Scene>""");
        AddScene("Broken", """<Scene><Imag/></Scene>""");
        Content.Open(folder.Path);
    }

    public void Dispose()
    {
        world.Dispose();
        folder.Dispose();
    }

    void AddSprite(string key)
    {
        // The last byte of the pixel is the length of the key, 4 for moon and 3 for sun, so the
        // two textures differ.
        folder.Add("texture", key, TextureFile.Write(1, 1, [0, 0, 0, (byte)key.Length]));
        folder.Add("sprite", key, [], details: new SpriteEntry(key, new Rect(0, 0, 1, 1), default, 1).ToString());
    }

    void AddScene(string key, string text) => folder.Add("scene", key, Encoding.UTF8.GetBytes(text));

    SceneLoad Load(string key, SceneMode mode = SceneMode.Replace)
    {
        var load = Scenes.Load(key, mode);
        // A load that fails becomes done as well, so this also returns for missing and broken
        // scenes.
        world.Run(() => load.Done);
        return load;
    }

    [Fact]
    public void PreviousSceneStaysUntilNewOneIsActivated()
    {
        var night = Load("Night");
        Assert.Equal((SceneStatus.Loaded, 0), (night.Status, Scenes.Loaded.Count));
        night.Activate();
        var sky = Scenes.Find<Image>()!;
        var moon = sky.Sprite;
        Assert.Equal("moon", moon!.Name);

        var day = Load("Day");
        // Day is loaded but not active, so the scene it will replace must still be whole.
        Assert.True(sky.Exists());
        day.Activate();
        Assert.Equal([day.Scene], Scenes.Loaded);
        Assert.Equal(SceneStatus.Unloaded, night.Status);
        Assert.True(!sky.Exists() && !moon.Exists());

        // The object was made persistent. So it stays, and its sprite stays loaded.
        day.Unload();
        Assert.Empty(Scenes.Loaded);
        Assert.Equal("sun", Scenes.Find<Image>()!.Sprite!.Name);
    }

    [Fact]
    public void AddedSceneIsUnloadedSeparately()
    {
        var first = Load("Night");
        first.Activate();
        var second = Load("Night", SceneMode.Add);
        second.Activate();
        Assert.Equal([first.Scene, second.Scene], Scenes.Loaded);
        first.Unload();
        // Both scenes came from the same key and share the sprite, which has to stay until the
        // second one is gone too.
        Assert.Equal("moon", Scenes.Find<Image>()!.Sprite!.Name);

        var unwanted = Scenes.Load("Night", SceneMode.Add);
        // The load is given up before the world has run. It must still become done, and can't be
        // activated afterwards.
        unwanted.Unload();
        world.Run(() => unwanted.Done);
        Assert.Equal(SceneStatus.Unloaded, unwanted.Status);
        Assert.Throws<InvalidOperationException>(unwanted.Activate);
    }

    [Theory]
    [InlineData("Dusk", "There is no scene \"Dusk\"")]
    [InlineData("Broken", "Broken(1): There is no component \"Imag\"; the nearest is \"Image\"")]
    public void FailedLoadReportsItsError(string key, string message)
    {
        var load = Load(key);
        Assert.Equal(SceneStatus.Failed, load.Status);
        Assert.Contains(message, load.Error!.Message);
        // The error is kept in the load and also logged, exactly once.
        Assert.Contains(message, Assert.Single(world.TakeErrors()));
    }
}
