using System.Xml.Linq;
using Kelto.AssetMenu;

namespace Kelto.Editors;

/// <summary>
/// The arena that an author edits. Its objects are in the scene as in a battle. Saving changes only the edited values in the XML file:
/// <c>var arena = new OpenArena((await OpenArena.Load("arena_ferry"))!);</c>
/// </summary>
public sealed class OpenArena
{
    const string Records = "aa/BattleField/AssetMenu/04";

    readonly SourceText file;
    readonly CompletedBSAssetMenu record;
    readonly List<ArenaThing> things = [];
    readonly Dictionary<string, HeightPage> heights = [];
    Dictionary<string, string> writtenView;
    float writtenRadius;

    /// <summary>Objects that were removed since the last save. Each entry contains the object's group and the index of its XML element in this group.</summary>
    readonly HashSet<(ArenaPart, int)> removed = [];

    public OpenArena(CompletedBSAssetMenu arena)
    {
        record = arena;
        file = SourceText.Open(HeightPage.PathOf(Name))!;
        Setting = new SceneObject("Lighting").Add<BattleMapSetting>();
        Root = record.CreateBackgroundAssets();
        Root.Name = Name;
        CameraManager = record.CreateCamera();
        View = record.CreateCameraData();
        // Keep this component inactive. When it starts, it replaces some camera values with those that all arenas share. Saving would write them into the
        // arena's file.
        View.Object.ActiveSelf = false;
        foreach (var part in (SceneObject[])[Setting.Object, record.CreateCharactersPositions(), CameraManager, View.Object])
            part.Transform.SetParent(Root.Transform);
        // Remove the camera's tag, because only the editor's own camera may be the main camera.
        BattleCamera = BaseBSAssetMenu.FindMainCamera(CameraManager)!;
        BattleCamera.Object.Tag = "Untagged";
        (CameraManager.Transform.Position, BattleCamera.Transform.WorldAngles) = (View.CameraParentStartPosition, View.CameraStartRotation);
        (writtenView, writtenRadius) = (PageWords.Say(View), Setting.BattleRadius);
        FindThings(XmlText.Read(file.Text));
    }

    public string Name => record.Name;

    /// <summary>Parent of all objects of the arena. Their names are the same as in a battle.</summary>
    public SceneObject Root { get; }

    /// <summary>Object around which the battle camera turns.</summary>
    public SceneObject CameraManager { get; }

    public Camera BattleCamera { get; }

    public CameraData View { get; }

    /// <summary>General settings of the arena, such as the radius in which units can land.</summary>
    public BattleMapSetting Setting { get; }

    public IReadOnlyList<ArenaThing> Things => things;

    public IEnumerable<HeightPage> Heights => heights.Values;

    public bool HasChanges => removed.Count > 0 || writtenRadius != Setting.BattleRadius || things.Exists(static thing => thing.HasChanged)
        || heights.Values.Any(static page => page.HasChanged) || !PageWords.AreSame(writtenView, PageWords.Say(View));

    /// <summary>True if the arena's XML file, or the file of an object on which units can stand, has changed since it was opened or saved here.</summary>
    public bool IsOutdated => IsRewritten(file) || heights.Values.Any(static page => IsRewritten(page.File));

    /// <summary>Returns the names and titles of all arenas.</summary>
    public static IReadOnlyList<(string Name, string Title)> FindAll()
        => [.. from page in FindPages() where page.Text.Contains("<Arena") select (page.Name, page.Title)];

    /// <summary>Returns the names and titles of all height objects. These are objects on which units can stand, such as rocks.</summary>
    public static IReadOnlyList<(string Name, string Title)> FindHeights()
        => [.. from page in FindPages() where page.Text.Contains("<HeightObject") select (page.Name, page.Title)];

    public static Task<CompletedBSAssetMenu?> Load(string name) => RunTimeEditor.LoadAsset<CompletedBSAssetMenu>($"{Records}/{name}.asset");

    public static Task<CompletedHDOAssetMenu?> LoadHeight(string name) => RunTimeEditor.LoadAsset<CompletedHDOAssetMenu>($"{Records}/{name}.asset");

    public void Close() => Root.DestroyNow();

    /// <summary>Moves the battle camera to its position at the start of a battle.</summary>
    public void PlaceCamera()
        => BattleCamera.Transform.Position = CameraManager.Transform.Position - BattleCamera.Transform.Forward * View.LengthDefault;

    public ArenaThing AddHeight(CompletedHDOAssetMenu height, Vector3 place)
    {
        var built = height.CreateGOInstance();
        built.Transform.SetParent(CompletedBSAssetMenu.FindHDOsRoot(Root)!.Transform);
        built.Transform.Position = place;
        var page = PageOf(height);
        page?.Solid.AddTo(built);
        var added = new ArenaThing(built, ArenaPart.Heights, page?.Title ?? height.Name) { Height = page };
        things.Add(added);
        return added;
    }

    public void Remove(ArenaThing thing)
    {
        if (thing.Line is { } line) removed.Add((thing.Part, line));
        things.Remove(thing);
        thing.Object.DestroyNow();
    }

    /// <summary>Applies the changed collider of a height object, such as a rock, to all height objects of the same type.</summary>
    public void Spread(ArenaThing changed)
    {
        if (changed.Height is not { } page || page.Solid.ReadFrom(changed.Object) is var now && now == page.Solid) return;
        page.Solid = now;
        foreach (var other in things)
            if (other != changed && other.Height == page) now.AddTo(other.Object);
    }

    /// <summary>Saves all changes. Returns false if nothing was saved.</summary>
    public async Task<bool> Store()
    {
        var changed = heights.Values.Where(static page => page.HasChanged).ToArray();
        if (!await SourceText.StoreAll([(file, Write()), .. changed.Select(static page => page.Write())])) return false;
        foreach (var page in changed) page.Keep();
        removed.Clear();
        foreach (var part in things.GroupBy(static thing => thing.Part))
        {
            // The XML file also has elements that an author cannot select here. Include them in the count, so that each object gets the index of its own
            // element.
            var lines = ElementsOf(XmlText.Read(file.Text), part.Key).Select((element, line) => (element, line)).Where(found => IsThing(part.Key, found.element)).Select(static found => found.line);
            foreach (var (thing, line) in part.Zip(lines)) thing.Keep(line);
        }
        (writtenView, writtenRadius) = (PageWords.Say(View), Setting.BattleRadius);
        return true;
    }

    static bool IsRewritten(SourceText page) => SourceText.Open(page.Path)?.Text != page.Text;

    string Write()
    {
        var page = XmlText.Read(file.Text);
        foreach (var part in Enum.GetValues<ArenaPart>())
        {
            var elements = ElementsOf(page, part).ToArray();
            foreach (var thing in things.Where(thing => thing.Part == part))
            {
                if (thing.Line is { } line) thing.Write(elements[line]);
                else
                {
                    var added = new XElement("Use", new XAttribute("template", thing.Object.Name));
                    thing.Write(added);
                    GroupOf(page, part).Add(added);
                }
            }
            for (var line = 0; line < elements.Length; line++)
                if (removed.Contains((part, line))) elements[line].Remove();
        }
        if (writtenRadius != Setting.BattleRadius) page.Root!.SetAttributeValue("radius", Values.Write(Setting.BattleRadius));
        PageWords.Write(GroupOf(page, ArenaPart.Camera), writtenView, PageWords.Say(View));
        return XmlText.Write(file.Text, page);
    }

    void FindThings(XDocument page)
    {
        var place = Root.Child(record.baseAssetMenu.Name)!;
        FindPart(ArenaPart.Ground, BaseBSAssetMenu.FindGroundObjectsRoot(place));
        FindPart(ArenaPart.Scenery, BaseBSAssetMenu.FindSceneryObjectsRoot(place));
        FindPart(ArenaPart.Decorations, BaseBSAssetMenu.FindDecorationsRoot(place));
        FindPart(ArenaPart.Effects, BaseBSAssetMenu.FindEffectsRoot(place));
        FindPart(ArenaPart.Heights, CompletedBSAssetMenu.FindHDOsRoot(Root));
        FindPart(ArenaPart.Heroines, Root.Child("Characters/Sabrels"));
        FindPart(ArenaPart.Foes, Root.Child("Characters/Enemys"));
        FindPart(ArenaPart.Light, place.Child(record.baseAssetMenu.LightGroup.Name));

        void FindPart(ArenaPart part, SceneObject? group)
        {
            if (group is null) return;
            var next = 0;
            foreach (var (line, element) in ElementsOf(page, part).Index())
            {
                var index = next;
                next += element.Attribute("each") is { } values ? Expansion.Repetitions(values.Value).Count() : 1;
                if (!IsThing(part, element)) continue;
                var height = part == ArenaPart.Heights ? PageOf(record.HDObjects[index].hdoAssetMenu) : null;
                things.Add(new ArenaThing(group.Transform.Children[index].Object, part, TitleOf(part, element, line, height)) { Height = height, Line = line });
            }
        }
    }

    HeightPage? PageOf(CompletedHDOAssetMenu height)
    {
        if (!heights.TryGetValue(height.Name, out var page) && (page = HeightPage.Open(height)) is not null) heights[height.Name] = page;
        return page;
    }

    static string TitleOf(ArenaPart part, XElement element, int line, HeightPage? height) => part switch
    {
        ArenaPart.Heights when height is not null => height.Title,
        ArenaPart.Heroines or ArenaPart.Foes => $"{line + 1} 號位",
        ArenaPart.Light => element.Attribute("kind")?.Value == "Lamp" ? "燈" : "日光",
        _ => element.Attribute("name")?.Value ?? Path.GetFileNameWithoutExtension((element.Attribute("of") ?? element.Attribute("template"))?.Value) ?? element.Name.LocalName,
    };

    /// <summary>
    /// Returns false for elements that an author cannot select: those without a position, such as the sky, and those that create several objects with "each".
    /// </summary>
    static bool IsThing(ArenaPart part, XElement element) => element.Attribute("each") is null && (part != ArenaPart.Light || element.Name.LocalName == "Light");

    static IEnumerable<XElement> ElementsOf(XDocument page, ArenaPart part)
        => part == ArenaPart.Camera || FindGroup(page, part) is not { } group ? [] : group.Elements();

    static XElement GroupOf(XDocument page, ArenaPart part)
    {
        if (FindGroup(page, part) is { } known) return known;
        var group = new XElement("Object", new XAttribute("name", $"{part}"));
        page.Root!.Add(group);
        return group;
    }

    static XElement? FindGroup(XDocument page, ArenaPart part)
        => page.Root!.Elements().FirstOrDefault(element => element.Attribute("name")?.Value == $"{part}");

    static IEnumerable<(string Name, string Title, string Text)> FindPages()
        => from name in RunTimeEditor.GetFileNames(Records, FileExtension.AssetMenu, SearchScope.TopOnly, withExtension: false) ?? []
           let page = SourceText.Open(HeightPage.PathOf(name))?.Text
           where page is not null
           select (name, PageWords.TitleOf(page) ?? name, page);
}
