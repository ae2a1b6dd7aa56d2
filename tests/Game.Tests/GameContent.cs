using Kelto.Editors;
namespace Kelto.Tests;

/// <summary>The content of the game in a world without a player and a server.</summary>
static class GameContent
{
    /// <param name="hasSources">True as for a developer, who has the source files of the content; false as for a player.</param>
    public static void Open(bool hasSources = false)
    {
        GameLayers.Define();
        Content.Open(Content.FindShippedFolder());
        if (hasSources) ContentSources.Find(Content.FindShippedFolder());
    }

    /// <summary>Opens one scene of it.</summary>
    public static void Open(this World world, string scene, bool hasSources = false)
    {
        Open(hasSources);
        world.Run(() => Scenes.Open(scene));
    }
}
