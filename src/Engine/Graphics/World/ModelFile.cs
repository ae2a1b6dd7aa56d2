using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How a model lies in the content: its draft, field by field, deflated.</summary>
public static class ModelFile
{
    const int Format = 1;

    public static byte[] Write(ModelDraft draft)
    {
        var file = new MemoryStream();
        using (var writer = new BinaryWriter(new DeflateStream(file, CompressionLevel.Optimal)))
        {
            writer.Write(Format);
            writer.Write(draft.Nodes.Count);
            foreach (var node in draft.Nodes)
            {
                writer.Write(node.Name);
                writer.Write(node.Parent);
                WriteAll<float>(writer, [node.Place.X, node.Place.Y, node.Place.Z, node.Turn.X, node.Turn.Y, node.Turn.Z, node.Turn.W, node.Scale]);
            }
            writer.Write(draft.Pictures.Count);
            foreach (var picture in draft.Pictures)
            {
                writer.Write(picture.Name);
                writer.Write(picture.Width);
                writer.Write(picture.Height);
                WriteAll<byte>(writer, picture.Pixels);
            }
            writer.Write(draft.Surfaces.Count);
            foreach (var surface in draft.Surfaces) WriteSurface(writer, surface);
        }
        return file.ToArray();
    }

    /// <param name="findShader">Gives the shader that a surface names.</param>
    public static Model Read(string name, byte[] file, Func<string, Shader> findShader)
    {
        using var reader = new BinaryReader(new BufferedStream(new DeflateStream(new MemoryStream(file), CompressionMode.Decompress), 1 << 16));
        if (reader.ReadInt32() != Format) throw new ContentException($"{name} is no model.");
        var nodes = new SceneObject[reader.ReadInt32()];
        for (var i = 0; i < nodes.Length; i++)
        {
            nodes[i] = SceneObject.Unplaced(reader.ReadString());
            if (reader.ReadInt32() is >= 0 and var parent) nodes[i].Transform.SetParent(nodes[parent].Transform, keepWorld: false);
            var numbers = ReadAll<float>(reader);
            nodes[i].Transform.LocalPosition = new Vector3(numbers);
            nodes[i].Transform.LocalRotation = new Quaternion(numbers[3], numbers[4], numbers[5], numbers[6]);
            nodes[i].Transform.LocalScale = new Vector3(numbers[7]);
        }
        nodes[0].Name = name;

        var pictures = new Texture[reader.ReadInt32()];
        for (var i = 0; i < pictures.Length; i++)
            pictures[i] = new Texture(reader.ReadString(), reader.ReadInt32(), reader.ReadInt32(), ReadAll<byte>(reader)) { HasMipmaps = true, Repeats = true };

        for (var i = reader.ReadInt32(); i > 0; i--) ReadSurface(reader, name, nodes, pictures, findShader);
        return new Model(name, nodes[0]);
    }

    static void WriteSurface(BinaryWriter writer, ModelDraft.Surface surface)
    {
        writer.Write(surface.Node);
        writer.Write(surface.Shader);
        writer.Write(surface.Picture);
        writer.Write(surface.CastsShadows);
        writer.Write(surface.Values.Count);
        foreach (var (key, value) in surface.Values)
        {
            writer.Write(key);
            WriteAll<Vector4>(writer, [value]);
        }
        WriteAll<int>(writer, surface.Bones);
        writer.Write(surface.Levels.Length);
        foreach (var (vertices, indices) in surface.Levels)
        {
            WriteAll<MeshVertex>(writer, vertices);
            WriteAll<int>(writer, indices);
        }
    }

    static void ReadSurface(BinaryReader reader, string name, SceneObject[] nodes, Texture[] pictures, Func<string, Shader> findShader)
    {
        var node = nodes[reader.ReadInt32()];
        var material = new Material(findShader(reader.ReadString()), $"{name} {node.Name}");
        if (reader.ReadInt32() is >= 0 and var picture) material.Set("_Diffuse", pictures[picture]);
        var castsShadows = reader.ReadBoolean();
        for (var i = reader.ReadInt32(); i > 0; i--) material.Set(reader.ReadString(), ReadAll<Vector4>(reader)[0]);

        var bones = Array.ConvertAll(ReadAll<int>(reader), bone => nodes[bone].Transform);
        // Shapes are made around the joints at rest, below the model's own scale.
        var inverseBinds = Array.ConvertAll(bones, bone => InverseBind(bone, nodes[0].Transform));
        Mesh? mesh = null;
        var levels = new (MeshVertex[] Vertices, int[] Indices)[reader.ReadInt32()];
        for (var i = 0; i < levels.Length; i++) levels[i] = (ReadAll<MeshVertex>(reader), ReadAll<int>(reader));
        for (var i = levels.Length - 1; i >= 0; i--)
            mesh = new Mesh($"{name} {node.Name}", levels[i].Vertices, levels[i].Indices) { InverseBinds = inverseBinds, Coarse = mesh };

        Renderer renderer;
        if (bones.Length > 0)
        {
            var skinned = node.Add<SkinnedMeshRenderer>();
            (skinned.Mesh, skinned.Bones) = (mesh, bones);
            renderer = skinned;
        }
        else
        {
            var stiff = node.Add<MeshRenderer>();
            stiff.Mesh = mesh;
            renderer = stiff;
        }
        renderer.SharedMaterial = material;
        renderer.CastsShadows = castsShadows;
    }

    static Matrix4x4 InverseBind(Transform bone, Transform root)
    {
        var place = Matrix4x4.Identity;
        for (var level = bone; level is not null && !ReferenceEquals(level, root); level = level.Parent)
            place *= Matrix4x4.CreateFromQuaternion(level.LocalRotation) * Matrix4x4.CreateTranslation(level.LocalPosition);
        Matrix4x4.Invert(place, out var inverse);
        return inverse;
    }

    static void WriteAll<T>(BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values));
    }

    static T[] ReadAll<T>(BinaryReader reader) where T : unmanaged
    {
        var values = GC.AllocateUninitializedArray<T>(reader.ReadInt32());
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }
}
