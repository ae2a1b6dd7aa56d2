namespace Engine;

/// <summary>
/// Creates the objects of a scene or template, which belong to no scene yet.
/// Assets are added afterwards: call <see cref="LoadAssets"/>, then <see cref="Finish"/>.
/// </summary>
sealed class TreeBuilder
{
    readonly List<Draft> drafts = [];
    readonly List<PendingAsset> pendingAssets = [];

    public TreeBuilder(params IEnumerable<Element> roots)
    {
        foreach (var root in roots) Roots.Add(Create(root, null));
        foreach (var draft in drafts) ReadSettings(draft);
        foreach (var draft in drafts) SetMembersById(draft);
        foreach (var owner in Owners) owner.SetMembers();
    }

    public List<SceneObject> Roots { get; } = [];

    public IEnumerable<SceneObject> Objects => drafts.Select(static draft => draft.Object);

    public List<Problem> Problems { get; } = [];

    // All components and their settings objects. The settings objects come first, because they must be complete when the components receive them.
    IEnumerable<Owner> Owners => drafts.SelectMany(static draft => draft.Records.Concat(draft.Components));

    /// <summary>Loads all assets that the file names.</summary>
    /// <exception cref="ContentException">The file contains an error.</exception>
    public async Task<Dictionary<(Type, string), object?>> LoadAssets(Func<Type, string, Task<object?>> load)
    {
        if (Problems.Count > 0) throw new ContentException(string.Join('\n', Problems));
        var wanted = pendingAssets.SelectMany(static pendingAsset => pendingAsset.Keys.Select(key => (pendingAsset.AssetType, key))).Distinct().ToArray();
        var assets = await Task.WhenAll(wanted.Select(asset => load(asset.AssetType, asset.key)));
        return wanted.Zip(assets).ToDictionary();
    }

    /// <summary>Sets the members that wait for assets. Missing assets stay null.</summary>
    public List<SceneObject> Finish(Dictionary<(Type, string), object?> assets)
    {
        foreach (var pendingAsset in pendingAssets) pendingAsset.Apply(assets);
        foreach (var draft in drafts)
            if (draft.Object.Get<Graphic>() is { } graphic) Placement.SetPreferredSize(draft.Element, graphic);
        return Roots;
    }

    /// <summary>All assets, each with the object that uses it.</summary>
    public IEnumerable<(SceneObject Object, (Type, string) Asset)> AssetUses
        => pendingAssets.SelectMany(pendingAsset => pendingAsset.Keys.Select(key => (At: pendingAsset.Owner.SceneObject, (pendingAsset.AssetType, key))));

    /// <summary>All assets that the file names.</summary>
    public IEnumerable<AssetNeed> Needs
        => pendingAssets.SelectMany(static pendingAsset => pendingAsset.Keys.Select(key => new AssetNeed(Assets.KindName(pendingAsset.AssetType), key, pendingAsset.SourceLine)));

    /// <summary>Returns an error for each member that must be set and is missing.</summary>
    public IEnumerable<Problem> FindEmpty() => Owners.SelectMany(static owner => owner.FindEmpty());

    SceneObject Create(Element element, Draft? parent)
    {
        var types = ComponentsOf(element);
        Placement.LeaveToComponents(element, types);
        var isRect = parent?.Object.Transform is RectTransform || Placement.NeedsRect(element)
            || types.Exists(static type => type == typeof(Canvas) || type.IsAssignableTo(typeof(Graphic)));
        var draft = new Draft(element, SceneObject.Unplaced(element.ObjectName, isRect), parent);
        drafts.Add(draft);

        if (parent is not null) draft.Object.Transform.SetParent(parent.Object.Transform, keepWorld: false);
        Placement.Apply(element, draft.Object.Transform, Problems);
        foreach (var type in types) draft.Components.Add(new Owner(draft.Object.Add(type), draft.Object, element));
        foreach (var child in element.Children)
            if (!TakeRecord(draft, draft.Components, child)) Create(child, draft);
        return draft.Object;
    }

    List<Type> ComponentsOf(Element element)
    {
        var types = new List<Type>();
        foreach (var name in element.ComponentNames)
        {
            if (AuthoredTypes.Find(name, typeof(Component), out var problem) is { } type) types.Add(type);
            else Report(element.SourceLine, problem);
        }
        // An object with a sprite needs a component that shows it. Add an <see cref="Image"/> if there is none.
        if (element["sprite"] is not null && !types.Exists(static type => Array.Exists(AuthoredMember.Of(type), static member => member.IsCalled("sprite"))))
            types.Add(typeof(Image));
        return types;
    }

    /// <summary>
    /// Creates a settings object if an XML element is not a scene object, but the value of a member. Such an element has the name of the member, or of a type
    /// that the member accepts. Returns false for a scene object.
    /// </summary>
    bool TakeRecord(Draft draft, List<Owner> owners, Element element)
    {
        if (FindRecordMember(owners, element.Name) is not var (owner, member)) return false;
        var problem = "";
        var type = member.ItemType.IsAbstract ? AuthoredTypes.Find(element.Name, member.ItemType, out problem) : member.ItemType;
        if (type is null)
        {
            Report(element.SourceLine, problem);
            return true;
        }
        var record = new Owner(Activator.CreateInstance(type)!, draft.Object, element);
        draft.Records.Add(record);
        owner.Add(member, record.Target);
        foreach (var child in element.Children)
            if (!TakeRecord(draft, [record], child))
                Report(child.SourceLine, $"{type.Name} has no \"{child.Name}\"{Spelling.Hint(child.Name, record.Members.Select(static known => known.Name))}.");
        return true;
    }

    static (Owner Owner, AuthoredMember Member)? FindRecordMember(List<Owner> owners, string name)
    {
        if (FindMember(owners, name) is (var called, { Kind: MemberKind.Record } member)) return (called, member);
        foreach (var owner in owners)
            if (Array.Find(owner.Members, static member => member is { Kind: MemberKind.Record, ItemType.IsAbstract: true }) is { } match) return (owner, match);
        return null;
    }

    void ReadSettings(Draft draft)
    {
        var (element, sceneObject) = (draft.Element, draft.Object);
        foreach (var setting in element.Settings)
        {
            switch (setting.Name)
            {
                case "id" or "name" or "with": break;
                case "active" when bool.TryParse(setting.Value, out var isActive): sceneObject.ActiveSelf = isActive; break;
                case "tag": sceneObject.Tag = setting.Value; break;
                case "layer": sceneObject.SetLayer(Layer(setting.Value, setting.SourceLine)); break;
                case var name when Placement.IsPlacement(name): break;
                default: Read(draft.Components, setting, sceneObject); break;
            }
        }
        foreach (var record in draft.Records)
            foreach (var setting in record.Element.Settings) Read([record], setting, sceneObject);

        if (element.Text != "") ReadText(draft, element.Text);
    }

    /// <summary>Reads the text between the XML tags of an element. The object itself shows it, or its first child that can show a text.</summary>
    void ReadText(Draft draft, string text)
    {
        foreach (var descendant in drafts.Skip(drafts.IndexOf(draft)).TakeWhile(descendant => descendant.Object.Transform.IsBelow(draft.Object.Transform)))
            foreach (var owner in descendant.Components)
                if (Array.Find(owner.Members, static member => member.IsInnerText) is { } member)
                {
                    Read(owner, member, text, draft.Element.SourceLine, descendant.Object);
                    return;
                }
        Report(draft.Element.SourceLine, $"No component of this element can show the text \"{text}\".");
    }

    /// <summary>
    /// Sets the member that an attribute names, such as "font-size". If several components have it, the name includes the component: "Text.font-size".
    /// </summary>
    void Read(List<Owner> owners, Setting setting, SceneObject from)
    {
        var dot = setting.Name.LastIndexOf('.');
        var name = setting.Name[(dot + 1)..];
        if (dot >= 0) owners = owners.FindAll(owner => owner.TypeName == setting.Name[..dot]);
        if (FindMember(owners, name) is var (owner, member))
        {
            Read(owner, member, setting.Value, setting.SourceLine, from);
            return;
        }
        var described = owners.Count == 0 ? from.Name : string.Join(" and ", owners.Select(static owner => owner.TypeName));
        var known = owners.SelectMany(static owner => owner.Members).Select(static member => member.Name);
        Report(setting.SourceLine, $"{described} has no \"{name}\"{Spelling.Hint(name, known)}.");
    }

    void Read(Owner owner, AuthoredMember member, string text, SourceLine source, SceneObject from)
    {
        string[] parts = member.IsList ? text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : [text];
        if (member.Kind == MemberKind.Asset || member.Kind == MemberKind.Reference && text.EndsWith(".prefab", StringComparison.Ordinal))
        {
            pendingAssets.Add(new PendingAsset(owner, member, parts, source));
            owner.PendingMembers.Add(member);
            return;
        }
        foreach (var part in parts)
            if (Read(member, part, source, from) is { } value) owner.Add(member, value);
            else Report(source, $"{member.Name} must be {member.Expected}, not \"{part}\".");
    }

    object? Read(AuthoredMember member, string text, SourceLine source, SceneObject from) => member.Kind switch
    {
        MemberKind.Reference => References.Find(text, from, Roots) is { } named ? References.GetPart(named, member.ItemType) : null,
        MemberKind.Call => BoundCall.Make(member.ItemType, text, from),
        MemberKind.Value when member.IsLayerMask && !int.TryParse(text, out _) => LayerMask(text, source),
        MemberKind.Value => Values.Read(member.ItemType, text),
        _ => null,
    };

    /// <summary>Passes an object to its parents by its ID: the nearest parent that has a member with this name receives the object.</summary>
    void SetMembersById(Draft draft)
    {
        var (_, ids, source) = draft.Element.Settings.Find(static setting => setting.Name == "id");
        foreach (var id in (ids ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var isUsed = false;
            for (var ancestor = draft.Parent; ancestor is not null && !isUsed; ancestor = ancestor.Parent)
                foreach (var owner in ancestor.Components)
                {
                    if (Array.Find(owner.Members, member => member.Name == id && member.Kind == MemberKind.Reference) is not { } member) continue;
                    isUsed = true;
                    SetMember(draft, owner, member);
                }
            if (!isUsed) Report(source, $"No component above this element has a member \"{id}\"{Spelling.Hint(id, ReferencesAbove(draft))}.");
        }
    }

    void SetMember(Draft draft, Owner owner, AuthoredMember member)
    {
        if (References.GetPart(draft.Object, member.ItemType) is not { } part)
            Report(draft.Element.SourceLine, $"{member.Name} needs {member.Expected}, but {draft.Object.Name} has none.");
        else if (!owner.Add(member, part))
            Report(draft.Element.SourceLine, $"Another element already has the id \"{member.Name}\".");
    }

    static IEnumerable<string> ReferencesAbove(Draft draft)
    {
        for (var ancestor = draft.Parent; ancestor is not null; ancestor = ancestor.Parent)
            foreach (var member in ancestor.Components.SelectMany(static owner => owner.Members))
                if (member.Kind == MemberKind.Reference) yield return member.Name;
    }

    static (Owner Owner, AuthoredMember Member)? FindMember(List<Owner> owners, string name)
    {
        foreach (var owner in owners)
            if (owner.Find(name) is { } member) return (owner, member);
        return null;
    }

    int LayerMask(string names, SourceLine source)
        => names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Aggregate(0, (mask, name) => mask | 1 << Layer(name, source));

    int Layer(string name, SourceLine source)
    {
        if (Layers.GetIndex(name) is >= 0 and var layer) return layer;
        Report(source, $"There is no layer \"{name}\"{Spelling.Hint(name, Enumerable.Range(0, 32).Select(Layers.Name))}.");
        return 0;
    }

    void Report(SourceLine source, string text) => Problems.Add(new Problem(source, text));
}
