/*
 * Gathers the opaque, single-material meshes below an object and hands groups of similar ones to
 * MeshBatchRenderer objects. Each late update compares a snapshot of the candidates with the one
 * behind the present batches. A difference takes all batches apart and rebuilds them, while mere
 * movement leaves the snapshot equal.
 */
namespace Engine;

/// <summary>
/// Renders all rigid meshes under an object with few draw calls, one for each material and layer. The meshes can still move, appear, disappear and change their
/// material.
/// </summary>
public sealed class MeshBatch : Component
{
    readonly List<Member> members = [];
    readonly List<Member> current = [];
    readonly List<MeshBatchRenderer> renderers = [];

    [Authored] public SceneObject Of { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        current.Clear();
        foreach (var renderer in Renderer.Running)
            if (renderer is MeshRenderer { SharedMaterials: [{ IsDestroyed: false, Shader.Queue: <= Shader.LastOpaqueQueue } material], Mesh: { IsDestroyed: false } mesh } shape
                && shape.Transform.IsBelow(Of.Transform))
                current.Add(new Member(shape, mesh, mesh.Version, material, shape.Object.Layer, shape.CastsShadows, shape.ReceivesShadows));
        // Version is part of the comparison, so a mesh changed by SetShape also forces a rebuild.
        if (current.Count == members.Count && members.SequenceEqual(current)) return;
        // Destroying the old renderers clears IsBatched on their shapes, so it must happen before
        // Combine sets it again.
        Separate();
        members.AddRange(current);
        // For example, 65 similar meshes become chunks of 32, 32 and 1, and the last one keeps
        // drawing itself.
        foreach (var similar in members.GroupBy(static member => (member.Material, member.Layer, member.CastsShadows, member.ReceivesShadows)))
            foreach (var chunk in similar.Chunk(MeshBatchRenderer.MaxMeshes)) Combine(chunk);
    }

    protected override void OnDisabled() => Separate();

    void Combine(Member[] group)
    {
        if (group.Length < 2) return;
        var renderer = new SceneObject("Together", Object) { Layer = group[0].Layer }.Add<MeshBatchRenderer>();
        renderer.Show(Array.ConvertAll(group, static member => member.Shape), group[0].Material);
        renderers.Add(renderer);
    }

    void Separate()
    {
        foreach (var renderer in renderers) renderer.Object.DestroyNow();
        renderers.Clear();
        members.Clear();
    }

    readonly record struct Member(MeshRenderer Shape, Mesh Mesh, int Version, Material Material, int Layer, bool CastsShadows, bool ReceivesShadows);
}
