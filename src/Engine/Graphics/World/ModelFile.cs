/*
 * Converts a ModelDraft to a Deflate-compressed byte array and back, and turns such files into
 * scene objects or a single mesh. The data has no field names or tags, so Write and Read must
 * handle the same values in the same order. Lists start with their count, and blocks of plain
 * structs are stored as raw memory. Load decodes the draft, loads its materials, then builds the
 * objects on the main thread.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Writes and reads the compressed file of a model.</summary>
public static class ModelFile
{
    /// <summary>Marks a template in the catalog as a model.</summary>
    public const string Details = "model";

    /// <summary>
    /// Must change with the layout of the file, which includes the fields of MeshVertex, Spring and
    /// Solid, because Read rejects any other number.
    /// </summary>
    const int Format = 2;

    public static byte[] Write(ModelDraft draft)
    {
        var file = new MemoryStream();
        // The writer has to be closed before ToArray, since only then does the Deflate stream
        // write its last block. ToArray still works on the closed MemoryStream.
        using (var writer = new BinaryWriter(new DeflateStream(file, CompressionLevel.Optimal)))
        {
            writer.Write(Format);
            writer.Write(draft.IsAnimated);
            writer.Write(draft.Nodes.Count);
            foreach (var node in draft.Nodes)
            {
                writer.Write(node.Name);
                writer.Write(node.Parent);
                WriteAll<float>(writer, [node.Place.X, node.Place.Y, node.Place.Z, node.Turn.X, node.Turn.Y, node.Turn.Z, node.Turn.W, node.Scale]);
            }
            writer.Write(draft.Surfaces.Count);
            foreach (var surface in draft.Surfaces) WriteSurface(writer, surface);
            WriteAll<ModelDraft.Spring>(writer, CollectionsMarshal.AsSpan(draft.Springs));
            WriteAll<ModelDraft.Solid>(writer, CollectionsMarshal.AsSpan(draft.Solids));
            writer.Write(draft.Extras.Count);
            foreach (var (node, component) in draft.Extras)
            {
                writer.Write(node);
                writer.Write(component);
            }
        }
        return file.ToArray();
    }

    public static ModelDraft Read(string name, byte[] file)
    {
        // BinaryReader does not read ahead, so ReadAll can take bytes directly from its base
        // stream between other reads.
        using var reader = new BinaryReader(new BufferedStream(new DeflateStream(new MemoryStream(file), CompressionMode.Decompress), 1 << 16));
        if (reader.ReadInt32() != Format) throw new ContentException($"{name} is not a model in the current format. Run tools/bake.");
        var draft = new ModelDraft { IsAnimated = reader.ReadBoolean() };
        for (var i = reader.ReadInt32(); i > 0; i--)
        {
            var (node, parent, numbers) = (reader.ReadString(), reader.ReadInt32(), ReadAll<float>(reader));
            // Vector3 takes the first three of the eight numbers; the next four are the rotation
            // and the last is the scale.
            draft.Nodes.Add(new ModelDraft.Node(node, parent, new Vector3(numbers), new Quaternion(numbers[3], numbers[4], numbers[5], numbers[6]), numbers[7]));
        }
        for (var i = reader.ReadInt32(); i > 0; i--) draft.Surfaces.Add(ReadSurface(reader));
        draft.Springs.AddRange(ReadAll<ModelDraft.Spring>(reader));
        draft.Solids.AddRange(ReadAll<ModelDraft.Solid>(reader));
        for (var i = reader.ReadInt32(); i > 0; i--) draft.Extras.Add((reader.ReadInt32(), reader.ReadString()));
        return draft;
    }

    internal static async Task<SceneObject?> Load(AssetSource source)
    {
        var draft = Read(source.Key, await source.Read());
        var name = Path.GetFileNameWithoutExtension(source.Key);
        // WhenAll keeps the order of the surfaces, so materials[i] belongs to Surfaces[i], as
        // Build expects. A model "hero" with the suffix "_face.mat" loads "hero_face.mat".
        var materials = await Task.WhenAll(draft.Surfaces.Select(surface => source.LoadPart<Material>(name + surface.Material)));
        return await MainThread.Run(() => draft.Build(name, materials));
    }

    /// <summary>Loads the first mesh of a model as a rigid mesh.</summary>
    internal static async Task<Mesh?> LoadMesh(AssetSource source) => Read(source.Key, await source.Read()).Surfaces[0].MakeMesh(source.Key);

    static void WriteSurface(BinaryWriter writer, ModelDraft.Surface surface)
    {
        writer.Write(surface.Node);
        writer.Write(surface.Material);
        WriteAll<int>(writer, surface.Bones);
        writer.Write(surface.Levels.Length);
        foreach (var (vertices, indices) in surface.Levels)
        {
            WriteAll<MeshVertex>(writer, vertices);
            WriteAll<int>(writer, indices);
        }
        writer.Write(surface.CastsShadows);
    }

    static ModelDraft.Surface ReadSurface(BinaryReader reader)
    {
        var (node, material, bones) = (reader.ReadInt32(), reader.ReadString(), ReadAll<int>(reader));
        var levels = new (MeshVertex[], int[])[reader.ReadInt32()];
        for (var i = 0; i < levels.Length; i++) levels[i] = (ReadAll<MeshVertex>(reader), ReadAll<int>(reader));
        // The initializer runs after the levels have been read, which matches WriteSurface, where
        // CastsShadows comes last.
        return new ModelDraft.Surface(node, material, bones, levels) { CastsShadows = reader.ReadBoolean() };
    }

    /// <summary>
    /// Writes the number of elements, not bytes, then their memory as it is. Three vertices of 40
    /// bytes take 4 + 120 bytes.
    /// </summary>
    static void WriteAll<T>(BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values));
    }

    static T[] ReadAll<T>(BinaryReader reader) where T : unmanaged
    {
        // Clearing the array first would be wasted work, because ReadExactly either fills every
        // byte or throws when the data ends early.
        var values = GC.AllocateUninitializedArray<T>(reader.ReadInt32());
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
