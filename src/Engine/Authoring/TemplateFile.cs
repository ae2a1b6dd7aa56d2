/*
 * Turns an asset source into a scene object, either through the model loader or by building the
 * parsed element tree on the main thread before and after its assets load.
 */
using System.Text;

namespace Engine;

/// <summary>Reads baked scenes and templates.</summary>
static class TemplateFile
{
    public static async Task<Element?> Read(AssetSource source) => Element.Parse(Encoding.UTF8.GetString(await source.Read()), source.Key);

    public static async Task<SceneObject?> Load(AssetSource source)
    {
        if (source.Details == ModelFile.Details) return await ModelFile.Load(source);
        var file = await Read(source);
        var builder = await MainThread.Run(() => new TreeBuilder(file!));
        var assets = await builder.LoadAssets(source.LoadPart);
        // The builder got a single root element, so its list of roots has one entry.
        return await MainThread.Run(() => builder.Finish(assets)[0]);
    }
}
