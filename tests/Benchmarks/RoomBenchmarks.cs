/*
 * Furnishes the scene that the base class renders. WorldBenchmarks.Open calls Build once, draws
 * some frames and then checks a frame against MaxDrawCalls. The shell and the furniture become
 * children of one room object, which is what the MeshBatch is given, while the characters have no
 * parent and stay outside it.
 */
namespace Benchmarks;

/// <summary>
/// A dormitory room with 100 pieces of furniture and 5 characters. The limit is 200 draw calls per frame. For comparison, the same meshes are also rendered
/// without the scene.
/// </summary>
public class RoomBenchmarks : WorldBenchmarks
{
    const int FurnitureCount = 100;

    static readonly string[] shell = ["F_013_02002_01", "F_013_13003_01", "F_013_03004_01", "F_013_16005_01"];
    static readonly string[] furniture = ["F_013_07021_01", "F_013_04022_01", "F_013_05023_01", "F_013_06024_01", "F_013_09025_01", "F_013_08026_01",
        "F_013_11027_01", "F_013_10028_01", "F_013_12029_01", "F_013_08030_01"];
    static readonly string[] characters = ["luo-hanting", "bo-jiuxi", "tan-qinghe", "ye-su", "wen-lan"];

    protected override int MaxDrawCalls => 200;

    protected override void Build(Camera camera)
    {
        var room = new SceneObject("room");
        new SceneObject("ensemble").Add<MeshBatch>().Of = room;
        new SceneObject("sun").Add<Light>().Transform.LocalAngles = new Vector3(46, -32, 0);
        foreach (var part in shell) AddModel(part, room, Vector3.Zero);
        // Ten columns and ten rows, with the models repeating after ten pieces. For example, i =
        // 37 stands at x = 1.7 and z = -0.65.
        for (var i = 0; i < FurnitureCount; i++) AddModel(furniture[i % furniture.Length], room, new Vector3(i % 10 * 0.7f - 3.2f, 0, i / 10 * 0.45f - 2));
        for (var i = 0; i < characters.Length; i++) AddModel(characters[i], null, new Vector3(i - 2, 0, -2));

        (camera.FieldOfView, camera.Near, camera.Far) = (20.5f, 1, 80);
        (camera.Transform.Position, camera.Transform.LocalAngles) = (new Vector3(0, 3.2f, -14.5f), new Vector3(7.2f, 0, 0));
    }

    static void AddModel(string name, SceneObject? parent, Vector3 position)
    {
        var model = Frames.Load<SceneObject>(name + ".prefab").Copy(parent);
        model.Transform.Position = position;
        // Only the shell is placed at zero, so the position also tells which models keep their
        // angle. A piece of furniture placed exactly at zero would not be turned.
        model.Transform.LocalAngles = new Vector3(0, position == Vector3.Zero ? 0 : 180, 0);
    }
}
