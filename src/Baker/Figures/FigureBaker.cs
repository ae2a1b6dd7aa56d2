using System.Xml.Linq;

namespace Baker.Figures;

/// <summary>Makes a woman from her page: a sheet of numbers, and the parts of her hair, dress and gear, each with its own.</summary>
static class FigureBaker
{
    /// <summary>From portraits to figures that are a few dozen pixels high.</summary>
    static readonly float[] details = [1, 0.6f, 0.35f];

    static readonly Dictionary<string, Type> parts = typeof(Part).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Part))).ToDictionary(type => type.Name);

    public static ModelDraft Bake(XElement page, Skeleton skeleton)
    {
        var sheet = Page.Fill(new FigureSheet(), page);
        var draft = new ModelDraft();
        draft.Pictures.Add(FaceSheet.Paint(sheet));
        draft.Pictures.Add(Embroidery.Paint(sheet));

        draft.Nodes.Add(new ModelDraft.Node("", -1, Vector3.Zero, Quaternion.Identity, 1));
        draft.Nodes.Add(new ModelDraft.Node("Root", 0, Vector3.Zero, Quaternion.Identity, sheet.Tall));
        foreach (var name in (string[])["Body", "Face"]) draft.Nodes.Add(new ModelDraft.Node(name, 1, Vector3.Zero, Quaternion.Identity, 1));
        var bones = AddJoints(draft, skeleton, 1);
        draft.Springs.Add(new ModelDraft.Spring(NodeOf("Tail"), new Vector3(0, -0.25f, -0.03f), 0.12f, 0.25f));
        draft.Springs.Add(new ModelDraft.Spring(NodeOf("Cape"), new Vector3(0, -0.5f, -0.05f), 0.10f, 0.40f));
        int NodeOf(string joint) => draft.Nodes.FindIndex(node => node.Name == joint);

        var levels = details.Select(detail => Build(page, sheet, skeleton, detail)).ToArray();
        draft.Surfaces.Add(new ModelDraft.Surface(2, "Figure", 1, bones, [.. levels.Select(level => level.Body)]));
        draft.Surfaces.Add(new ModelDraft.Surface(3, "Figure", 0, bones, [.. levels.Select(level => level.Face)])
        {
            // A quarter of the sheet each way; the game turns it over by the offset.
            Values = { ["_Diffuse_Scale"] = new Vector4(0.25f, 0.25f, 0, 0) },
        });
        return draft;
    }

    /// <summary>Adds the joints below a node and returns those that carry surfaces, which come first.</summary>
    public static int[] AddJoints(ModelDraft draft, Skeleton skeleton, int root)
    {
        var first = draft.Nodes.Count;
        foreach (var joint in skeleton.Joints)
        {
            var from = joint.Parent < 0 ? Vector3.Zero : skeleton.Joints[joint.Parent].Place;
            draft.Nodes.Add(new ModelDraft.Node(joint.Name, joint.Parent < 0 ? root : first + joint.Parent, joint.Place - from, Quaternion.Identity, 1));
        }
        return [.. skeleton.Joints.TakeWhile(joint => !joint.IsMarker).Select((_, i) => first + i)];
    }

    static ((MeshVertex[], int[]) Body, (MeshVertex[], int[]) Face) Build(XElement page, FigureSheet sheet, Skeleton skeleton, float detail)
    {
        var figure = new Figure(sheet, skeleton, detail);
        new Skin().Build(figure);
        foreach (var element in page.Elements())
        {
            if (!parts.TryGetValue(element.Name.LocalName, out var type)) throw new PageError(element, $"There is no part <{element.Name}>");
            try
            {
                Page.Fill((Part)Activator.CreateInstance(type)!, element).Build(figure);
            }
            catch (InvalidDataException wrong)
            {
                throw new PageError(element, wrong.Message.TrimEnd('.'));
            }
        }
        return (figure.Body.Build(Figure.Light), figure.Face.Build(Figure.Light));
    }
}
