/*
 * Loads each heroine's puppet, copies it and checks its parts, their textures and its idle
 * movement. Additional parts and looks are allowed; only missing ones fail.
 */
namespace Kelto.Tests;

public class HeroinePuppetTests
{
    /// <summary>A puppet is rendered in one step, so all its parts must share a texture.</summary>
    [Theory]
    [InlineData("luo-hanting")]
    [InlineData("yu-wanzhao")]
    [InlineData("qi-duo")]
    [InlineData("tan-qinghe")]
    [InlineData("ye-su")]
    [InlineData("bo-jiuxi")]
    [InlineData("geng-zhuying")]
    [InlineData("lu-yanjin")]
    [InlineData("luo-shatang")]
    [InlineData("shi-aner")]
    [InlineData("wen-lan")]
    [InlineData("yin-baishuo")]
    [InlineData("luo-hanting_snow")]
    public void PuppetPartsShareOneTexture(string name)
    {
        using var world = new World();
        Content.Open(Content.FindShippedFolder());
        Puppet puppet = null!;
        world.Run(async () => puppet = (await Assets.Load<SceneObject>(name + "_full_SpineModel"))!.Copy().GetBelow<Puppet>()!);
        var parts = puppet.GetAllBelow<PuppetPart>().ToList();
        Assert.Superset(new HashSet<string>(["body", "head", "arm", "free-arm", "weapon", "eyes-open", "mouth"]), parts.Select(part => part.Object.Name).ToHashSet());
        // Gathers the sprites of all looks as well as the current ones, since a change of look
        // must not bring in a second texture. OfType drops parts without a sprite.
        Assert.Single(parts.SelectMany(part => part.Looks.Select(look => look.Sprite).Append(part.Sprite)).OfType<Sprite>().Select(sprite => sprite.Texture).Distinct());
        Assert.Superset(new HashSet<string>(["joy", "worry", "surprise"]), parts.Find(part => part.Object.Name == "mouth")!.Looks.Select(look => look.Name).ToHashSet());

        // Takes eight samples, one second apart. ToList is needed: otherwise Max and Min would
        // each step the world again and see different heights.
        var heights = Enumerable.Range(0, 8).Select(_ =>
        {
            world.Step(30);
            return puppet.Area.Height;
        }).ToList();
        // The puppet must move, but only a little: with a minimum of 100, the maximum must be from
        // 100.5 to 105.
        Assert.InRange(heights.Max(), heights.Min() + 0.5f, heights.Min() * 1.05f);
    }
}
