using System.Numerics;
using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>Shows an arena as at the start of a battle, with a character at every position. A click shows the next arena.</summary>
public sealed class Arenas : Component
{
    CompletedBSAssetMenu? shown;
    int next;

    [Authored] public List<Model> heroine = [];
    [Authored] public List<Model> foe = [];
    [Authored] public Camera view = null!;

    /// <summary>Names of all arenas, such as "arena_creek".</summary>
    public static string[] Names => [.. Content.Catalog.Entries.Where(static entry => entry.Kind == "record" && entry.Key.StartsWith("arena_", StringComparison.Ordinal))
        .Select(static entry => Path.GetFileNameWithoutExtension(entry.Key)).Order(StringComparer.Ordinal)];

    public async Task Show(string key)
    {
        next = Array.IndexOf(Names, key) + 1;
        await ConfigTools.LoadBattleRouteConfig();
        if (await Assets.Load<CompletedBSAssetMenu>(key + ".asset") is not { } arena) return;
        shown?.ReleaseBackgroundAssets();
        shown = arena;
        arena.CreateBackgroundAssets();
        Place(heroine, arena.Sabrels);
        Place(foe, arena.Enemys);

        var camera = arena.CreateCameraData();
        Look(camera.CameraStartRotation, camera.LengthDefault, camera.CameraParentStartPosition);
        camera.Object.Destroy();
    }

    /// <summary>Turns the camera to a point, which is the centre of the arena by default.</summary>
    /// <param name="angles">Angles of the camera, in degrees.</param>
    /// <param name="distance">Distance from the point, in metres.</param>
    public void Look(Vector3 angles, float distance, Vector3 point = default)
    {
        view.Transform.LocalAngles = angles;
        view.Transform.LocalPosition = point - view.Transform.Forward * distance;
    }

    protected override void OnUpdate()
    {
        if (Input.WasPressed(Key.MouseLeft)) Show(Names[next % Names.Length]).Forget();
    }

    static void Place(List<Model> figures, List<CustomTransform> places)
    {
        foreach (var (figure, place) in figures.Zip(places))
        {
            place.Place(figure.Object);
            figure.Object.ActiveSelf = true;
        }
    }
}
