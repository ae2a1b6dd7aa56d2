using System.Globalization;
using System.Text;

namespace Baker.Models;

/// <summary>
/// A model with its materials and textures. The baker writes each of them to its own file, such as "sword_weapon.mat" and "luo-hanting_face".
/// </summary>
sealed class ModelBundle
{
    readonly List<(string Surface, StringBuilder Material, TextureImage? Picture)> materials = [];
    readonly ModelDraft draft;

    public ModelBundle(bool isAnimated, float scale = 1)
    {
        draft = new ModelDraft { IsAnimated = isAnimated };
        AddNode("", -1);
        draft.Nodes.Add(new ModelDraft.Node("Root", 0, Vector3.Zero, Quaternion.Identity, scale));
    }

    /// <summary>Key of a texture for all surfaces that face upward, such as a painted floor; null for none.</summary>
    public string? TopTexture { get; init; }

    /// <summary>An image for a texture.</summary>
    /// <param name="Pixels">Four bytes per pixel: red, green, blue and alpha. The colors are multiplied by alpha.</param>
    public sealed record TextureImage(int Width, int Height, byte[] Pixels);

    /// <summary>
    /// Returns the index of the node with this name, which can be "Root" or one of its children. If there is no such node, adds a child to "Root".
    /// </summary>
    public int GetOrAddNode(string name) => draft.Nodes.FindIndex(node => node.Name == name) is >= 0 and var known ? known : AddNode(name, 1);

    /// <summary>
    /// Adds the joints of a skeleton to the model, with their colliders and the settings of the joints that swing. Returns the indices of those joints that
    /// deform surfaces. All other joints only mark positions.
    /// </summary>
    public int[] AddJoints(Skeleton skeleton)
    {
        var first = draft.Nodes.Count;
        foreach (var joint in skeleton.Joints)
        {
            var from = joint.Parent < 0 ? Vector3.Zero : skeleton.Joints[joint.Parent].Position;
            draft.Nodes.Add(new ModelDraft.Node(joint.Name, joint.Parent < 0 ? 1 : first + joint.Parent, joint.Position - from, Quaternion.Identity, 1));
        }
        foreach (var (joint, softness, end) in skeleton.SpringBones)
            draft.Springs.Add(new ModelDraft.Spring(first + joint, end - skeleton.Joints[skeleton.LastInChain(joint)].Position, softness));
        foreach (var (joint, middle, radius, height) in skeleton.Colliders) draft.Solids.Add(new ModelDraft.Solid(first + joint, middle - skeleton.Joints[joint].Position, radius, height));
        return [.. skeleton.Joints.TakeWhile(joint => !joint.IsMarker).Select((_, i) => first + i)];
    }

    public void AddSurface(string node, string shader, TextureImage? picture, Dictionary<string, Vector4> values, int[] bones, (MeshVertex[], int[])[] levels, bool castsShadows = true)
    {
        draft.Surfaces.Add(new ModelDraft.Surface(GetOrAddNode(node), "_" + node.ToLowerInvariant() + ".mat", bones, levels) { CastsShadows = castsShadows });
        var material = new StringBuilder($"shader {shader}\n");
        foreach (var (name, value) in values) material.Append(CultureInfo.InvariantCulture, $"{name} {value.X} {value.Y} {value.Z} {value.W}\n");
        materials.Add((node.ToLowerInvariant(), material, picture));
    }

    /// <summary>Adds a component of the game to an object in the model.</summary>
    public void Add<T>(string node) where T : Component => draft.Extras.Add((GetOrAddNode(node), typeof(T).Name));

    /// <summary>Returns the files of the model: the template, its textures and its materials.</summary>
    public IEnumerable<Baked> Finish(string name)
    {
        yield return new Baked("template", name + ".prefab", ModelFile.Write(draft), ModelFile.Details);
        foreach (var (surface, material, picture) in materials)
        {
            var key = $"{name}_{surface}";
            if (picture is not null)
            {
                // Several surfaces can have the same image. Write its file only once, for the first of them.
                var owner = materials.Find(look => look.Picture == picture).Surface;
                if (owner == surface) yield return new Baked("texture", key, TextureFile.Write(picture.Width, picture.Height, picture.Pixels), TextureFile.Repeating);
                material.Append($"_Diffuse {name}_{owner}\n");
            }
            if (TopTexture is not null) material.Append($"_Diffuse {TopTexture}\n");
            yield return new Baked("material", key + ".mat", Encoding.UTF8.GetBytes(material.ToString()));
        }
    }

    int AddNode(string name, int parent)
    {
        draft.Nodes.Add(new ModelDraft.Node(name, parent, Vector3.Zero, Quaternion.Identity, 1));
        return draft.Nodes.Count - 1;
    }
}
