/*
 * Compares the solid meshes below an object with those of the previous late update and, on a
 * difference, replaces all shared renderers. OnLateUpdate collects the candidates, Part destroys
 * the old groups and Join builds each new one. The member list describes what the renderers were
 * built from, so Part empties both together.
 */
namespace Engine;

/// <summary>
/// Renders all rigid meshes under an object with few draw calls, one for each material and layer. The meshes can still move, appear, disappear and change their
/// material.
/// </summary>
public sealed class Ensemble : Component
{
    readonly List<Member> members = [];
    readonly List<Member> found = [];
    readonly List<EnsembleRenderer> renderers = [];

    [Authored] public SceneObject Of { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        found.Clear();
        foreach (var renderer in Renderer.Running)
            if (renderer is MeshRenderer { SharedMaterials: [{ IsDestroyed: false, Shader.Queue: <= Shader.LastSolidQueue } material], Mesh: { IsDestroyed: false } mesh } shape
                && shape.Transform.IsBelow(Of.Transform))
                found.Add(new Member(shape, mesh, mesh.Version, material, shape.Object.Layer, shape.CastsShadows, shape.ReceivesShadows));
        // Positions are not part of a Member, so movement alone rebuilds nothing; a new mesh
        // version or a changed order does.
        if (found.Count == members.Count && members.SequenceEqual(found)) return;
        Part();
        members.AddRange(found);
        foreach (var alike in members.GroupBy(static member => (member.Material, member.Layer, member.CastsShadows, member.ReceivesShadows)))
            foreach (var some in alike.Chunk(EnsembleRenderer.Most)) Join(some);
    }

    /// <summary>
    /// Emptying the members also makes the first update after enabling see a difference and build
    /// the groups again.
    /// </summary>
    protected override void OnDisabled() => Part();

    void Join(Member[] some)
    {
        // Chunks can leave one over: Most + 1 alike meshes give one full group and one mesh that
        // stays by itself.
        if (some.Length < 2) return;
        var together = new SceneObject("Together", Object) { Layer = some[0].Layer }.Add<EnsembleRenderer>();
        together.Show(Array.ConvertAll(some, static member => member.Shape), some[0].Material);
        renderers.Add(together);
    }

    void Part()
    {
        foreach (var renderer in renderers) renderer.Object.DestroyNow();
        renderers.Clear();
        members.Clear();
    }

    readonly record struct Member(MeshRenderer Shape, Mesh Mesh, int Version, Material Material, int Layer, bool CastsShadows, bool ReceivesShadows);
}
