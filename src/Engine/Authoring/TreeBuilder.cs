using System.Collections;

namespace Engine;

/// <summary>
/// Makes the objects that a plain scene or template describes, in no scene yet.
/// Assets come last, with <see cref="LoadAssets"/> and <see cref="Finish"/>.
/// </summary>
sealed class TreeBuilder
{
    readonly List<(Element Element, SceneObject Object)> objects = [];
    readonly List<(Element Element, object Owner)> owners = [];
    readonly Dictionary<(object Owner, AuthoredMember Member), List<object>> gathered = [];
    readonly List<AssetWish> wishes = [];

    public TreeBuilder(params IEnumerable<Element> roots)
    {
        foreach (var root in roots) Roots.Add(Create(root, null));
        foreach (var (element, sceneObject) in objects) ReadSettings(element, sceneObject);
        foreach (var (element, sceneObject) in objects) GiveToOwners(element, sceneObject);
        foreach (var ((owner, member), items) in gathered) member.WriteItems(owner, items);
        foreach (var (_, owner) in owners) FollowPaths(owner);
    }

    public List<SceneObject> Roots { get; } = [];

    public IEnumerable<SceneObject> Objects => objects.Select(static made => made.Object);

    public List<Problem> Problems { get; } = [];

    /// <exception cref="ContentException">The content cannot be read as it should be.</exception>
    public async Task<Dictionary<(Type, string), object?>> LoadAssets(Func<Type, string, Task<object?>> load)
    {
        if (Problems.Count > 0) throw new ContentException(string.Join('\n', Problems));
        var wanted = wishes.SelectMany(static wish => wish.Keys.Select(key => (wish.AssetType, key))).Distinct().ToArray();
        var assets = await Task.WhenAll(wanted.Select(asset => load(asset.AssetType, asset.key)));
        return wanted.Zip(assets).ToDictionary();
    }

    /// <summary>Gives the assets to those that wait for them. What is missing stays empty.</summary>
    public List<SceneObject> Finish(Dictionary<(Type, string), object?> assets)
    {
        foreach (var wish in wishes) wish.Grant(assets);
        foreach (var (element, sceneObject) in objects)
            if (sceneObject.Get<Graphic>() is { } graphic) Placement.TakeWishedSize(element, graphic);
        return Roots;
    }

    /// <summary>What content still has to give to the components, and how.</summary>
    public IEnumerable<Problem> FindEmpty()
    {
        foreach (var (element, owner) in owners)
            foreach (var member in AuthoredMember.Of(owner.GetType()))
                if (!member.IsOptional && member.Read(owner) is null or ICollection { Count: 0 } && !wishes.Exists(wish => wish.IsFor(owner, member)))
                    yield return new Problem(element.Place, $"{owner.GetType().Name}.{member.Name} is empty: {HowToFill(owner, member)}.");
    }

    public IEnumerable<Problem> FindMissingAssets()
    {
        foreach (var wish in wishes)
            foreach (var key in wish.Keys)
                if (!Assets.Has(wish.AssetType, key))
                    yield return new Problem(wish.Place, $"There is no {wish.AssetType.Name} \"{key}\"{Spelling.Hint(key, Assets.KeysOf(wish.AssetType))}.");
    }

    SceneObject Create(Element element, SceneObject? parent)
    {
        var types = ComponentsOf(element);
        var isRect = parent?.Transform is RectTransform || Placement.WantsRect(element)
            || types.Exists(static type => type == typeof(Canvas) || type.IsAssignableTo(typeof(Graphic)));
        var created = SceneObject.Unplaced(element.ObjectName, isRect);
        objects.Add((element, created));
        if (parent is not null) created.Transform.SetParent(parent.Transform, keepWorld: false);
        Placement.Apply(element, created.Transform, Problems);
        foreach (var type in types) owners.Add((element, created.Add(type)));
        foreach (var child in element.Children)
            if (RecordMember(created.Components, child.Name) is null) Create(child, created);
        return created;
    }

    List<Type> ComponentsOf(Element element)
    {
        var types = new List<Type>();
        foreach (var name in $"{element.Name} {element["with"]}".Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (name == "Object") continue;
            if (AuthoredTypes.Find(name, typeof(Component), out var problem) is { } type) types.Add(type);
            else Report(element.Place, problem);
        }
        // Whatever shows a picture needs something that draws it.
        if (element["sprite"] is not null && !types.Exists(static type => AuthoredMember.Of(type).Any(static member => member.IsCalled("sprite"))))
            types.Add(typeof(Image));
        return types;
    }

    void ReadSettings(Element element, SceneObject sceneObject)
    {
        foreach (var setting in element.Settings)
        {
            switch (setting.Name)
            {
                case "id" or "name" or "with": break;
                case "active": sceneObject.ActiveSelf = setting.Value != "false"; break;
                case "tag": sceneObject.Tag = setting.Value; break;
                case "layer": sceneObject.SetLayer(Layer(setting.Value, setting.Place), withDescendants: true); break;
                case var name when Placement.Knows(name): break;
                default: Read(sceneObject.Components, setting, sceneObject); break;
            }
        }

        if (element.Text != "")
        {
            if (Find(sceneObject.Components, static member => member.IsInnerText) is var (owner, member)) Read(owner, member, element.Text, element.Place, sceneObject);
            else Report(element.Place, $"Nothing here shows the text \"{element.Text}\".");
        }

        foreach (var child in element.Children)
            if (RecordMember(sceneObject.Components, child.Name) is var (holder, taker)) ReadRecord(child, holder, taker, sceneObject);
    }

    void ReadRecord(Element element, object owner, AuthoredMember member, SceneObject from)
    {
        var problem = "";
        var type = member.ItemType.IsAbstract ? AuthoredTypes.Find(element.Name, member.ItemType, out problem) : member.ItemType;
        if (type is null)
        {
            Report(element.Place, problem);
            return;
        }
        var record = Activator.CreateInstance(type)!;
        owners.Add((element, record));
        foreach (var setting in element.Settings) Read([record], setting, from);
        foreach (var child in element.Children)
        {
            if (RecordMember([record], child.Name) is var (holder, taker)) ReadRecord(child, holder, taker, from);
            else Report(child.Place, $"{type.Name} has no \"{child.Name}\"{Spelling.Hint(child.Name, AuthoredMember.Of(type).Select(static known => known.Name))}.");
        }
        Gather(owner, member, record, element.Place);
    }

    /// <summary>Sets the member that a setting names: "font-size", or "Text.font-size" where several components know one.</summary>
    void Read(IReadOnlyList<object> among, Setting setting, SceneObject from)
    {
        var dot = setting.Name.LastIndexOf('.');
        var name = setting.Name[(dot + 1)..];
        var asked = dot < 0 ? among : [.. among.Where(owner => owner.GetType().Name == setting.Name[..dot])];
        if (Find(asked, member => member.IsCalled(name)) is var (owner, member))
        {
            Read(owner, member, setting.Value, setting.Place, from);
            return;
        }
        var known = asked.SelectMany(static owner => AuthoredMember.Of(owner.GetType())).Select(static member => member.Name);
        var described = asked.Count == 0 ? from.Name : string.Join(" and ", asked.Select(static owner => owner.GetType().Name));
        Report(setting.Place, $"{described} has no \"{name}\"{Spelling.Hint(name, known)}.");
    }

    void Read(object owner, AuthoredMember member, string text, Place place, SceneObject from)
    {
        string[] parts = member.IsList ? text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : [text];
        if (member.Kind == MemberKind.Asset || member.Kind == MemberKind.Reference && text.EndsWith(".prefab", StringComparison.Ordinal))
        {
            wishes.Add(new AssetWish(owner, member, parts, place));
            return;
        }
        var values = Array.ConvertAll(parts, part => Read(member, part, place, from));
        if (!values.Contains(null)) member.WriteItems(owner, values);
    }

    object? Read(AuthoredMember member, string text, Place place, SceneObject from)
    {
        var value = member.Kind switch
        {
            MemberKind.Reference => References.Find(text, from, Roots) is { } named ? References.Part(named, member.ItemType) : null,
            MemberKind.Call => BoundCall.Make(member.ItemType, text, from),
            MemberKind.Value when member.IsLayerMask => LayerMask(text, place),
            MemberKind.Value => Values.Read(member.ItemType, text),
            _ => null,
        };
        if (value is null) Report(place, $"{member.Name} takes {member.Wanted}, not \"{text}\".");
        return value;
    }

    /// <summary>An object fills the members that its ids name, of the nearest object above that has them.</summary>
    void GiveToOwners(Element element, SceneObject sceneObject)
    {
        foreach (var id in (element["id"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var takers = new List<(object Owner, AuthoredMember Member)>();
            var known = new List<string>();
            for (var above = sceneObject.Parent; above is not null && takers.Count == 0; above = above.Parent)
                foreach (var component in above.Components)
                    foreach (var member in AuthoredMember.Of(component.GetType()))
                    {
                        if (member.Kind != MemberKind.Reference) continue;
                        if (member.Name == id) takers.Add((component, member));
                        else known.Add(member.Name);
                    }
            if (takers.Count == 0) Report(element.Place, $"No component above has an authored \"{id}\"{Spelling.Hint(id, known)}.");
            foreach (var (owner, member) in takers)
                if (References.Part(sceneObject, member.ItemType) is { } part) Gather(owner, member, part, element.Place);
                else Report(element.Place, $"{id} takes {member.Wanted}, which {sceneObject.Name} has not.");
        }
    }

    void Gather(object owner, AuthoredMember member, object item, Place place)
    {
        if (!gathered.TryGetValue((owner, member), out var items)) gathered[(owner, member)] = items = [];
        else if (!member.IsList) Report(place, $"{member.Name} takes only one, and has it already.");
        items.Add(item);
    }

    void FollowPaths(object owner)
    {
        foreach (var member in AuthoredMember.Of(owner.GetType()))
        {
            if (member.Path is null || member.Read(owner) is not (null or ICollection { Count: 0 })) continue;
            if (((Component)owner).Object.Child(member.Path) is not { } child) continue;
            var sources = member.IsList ? child.Transform.Children.Select(static place => place.Object) : [child];
            var parts = sources.Select(source => References.Part(source, member.ItemType)).OfType<object>().ToArray();
            if (parts.Length > 0) member.WriteItems(owner, parts);
        }
    }

    /// <summary>The member that a record is named after, or one that takes records of several types, each under its own name.</summary>
    static (object Owner, AuthoredMember Member)? RecordMember(IReadOnlyList<object> among, string name)
        => Find(among, member => member.Kind == MemberKind.Record && member.IsCalled(name))
            ?? Find(among, static member => member.Kind == MemberKind.Record && member.ItemType.IsAbstract);

    static (object Owner, AuthoredMember Member)? Find(IReadOnlyList<object> among, Func<AuthoredMember, bool> isWanted)
    {
        foreach (var owner in among)
            foreach (var member in AuthoredMember.Of(owner.GetType()))
                if (isWanted(member)) return (owner, member);
        return null;
    }

    static string HowToFill(object owner, AuthoredMember member)
    {
        if (member.Path is { } path)
        {
            var below = ((Component)owner).Object;
            return below.Child(path) is null
                ? $"{below.Name} has no child \"{path}\"{Spelling.Hint(path, References.PathsBelow(below))}"
                : $"\"{path}\" has not {member.Wanted}";
        }
        return member.Kind switch
        {
            MemberKind.Reference => $"give the id \"{member.Name}\" to an object below it with {member.Wanted}",
            MemberKind.Record => $"write <{member.Name} …/> inside it",
            _ => $"write {member.Name}=\"…\" with {member.Wanted}",
        };
    }

    int LayerMask(string names, Place place)
        => int.TryParse(names, out var mask) ? mask : names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Sum(name => 1 << Layer(name, place));

    int Layer(string name, Place place)
    {
        if (Layers.Number(name) is >= 0 and var layer) return layer;
        Report(place, $"There is no layer \"{name}\"{Spelling.Hint(name, Enumerable.Range(0, 32).Select(Layers.Name))}.");
        return 0;
    }

    void Report(Place place, string text) => Problems.Add(new Problem(place, text));
}
