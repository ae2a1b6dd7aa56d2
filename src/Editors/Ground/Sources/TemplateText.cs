using System.Collections;
using System.Xml.Linq;

namespace Kelto.Editors;

/// <summary>
/// Writes an object of the scene, with all its children, as the XML text of a template. User interfaces are not supported: authors write them by hand.
/// A copy of a model is written as a reference to the model, together with the objects that were added to the copy.
/// </summary>
public static class TemplateText
{
    public static string Write(SceneObject root) => Write(root, root).ToString().Replace(" />", "/>") + "\n";

    /// <summary>Writes an object as an element inside another XML file, such as the keyframes of an animation.</summary>
    public static XElement WriteRecord(object record)
    {
        var element = new XElement(record.GetType().Name);
        WriteMembers(element, record, Activator.CreateInstance(record.GetType())!, "", root: null!);
        return element;
    }

    static XElement Write(SceneObject from, SceneObject root)
    {
        if (from.Transform is RectTransform) throw new NotSupportedException($"{from.Name} 是介面的一部分，不能存成範本。介面請直接改 XML。");
        var model = FindModel(from);
        var components = from.Components.Where(component => model is null && !component.IsDestroyed).ToList();
        var element = new XElement(model is not null ? "Model" : components is [var only] ? only.GetType().Name : "Object");
        element.SetAttributeValue("name", from.Name.Replace("(Clone)", ""));
        element.SetAttributeValue("of", Assets.GetKey(model));
        if (components.Count > 1)
            element.SetAttributeValue("with", string.Join(' ', components.Select(static component => component.GetType().Name)));
        Say(element, "active", Values.Write(from.ActiveSelf), "true");
        Say(element, "tag", from.Tag, "Untagged");
        if (from.Layer != (from.Parent?.Layer ?? 0)) element.SetAttributeValue("layer", Layers.Name(from.Layer));
        Say(element, "at", Values.Write(from.Transform.LocalPosition), "0 0 0");
        Say(element, "angles", Values.Write(from.Transform.LocalRotation), "0 0 0");
        Say(element, "scale", Values.Write(from.Transform.LocalScale), "1 1 1");

        var plain = SceneObject.Unplaced("Plain");
        foreach (var component in components) WriteMembers(element, component, plain.Add(component.GetType()), component.GetType().Name + ".", root);
        foreach (var child in from.Transform.Children)
            if (!IsMade(child.Object, from, model)) element.Add(Write(child.Object, root));
        return element;
    }

    /// <summary>Returns the model from which an object was copied; null if it is not a copy of a model.</summary>
    static SceneObject? FindModel(SceneObject copy)
        => RTE.RunTimeEditor.FindOrigin(copy) is { } origin && Assets.GetKey(origin) is { } key && Content.Catalog.Find("template", key)?.Details == ModelFile.Details ? origin : null;

    /// <summary>Returns true if the model itself creates this child. The child must not be written then.</summary>
    static bool IsMade(SceneObject child, SceneObject parent, SceneObject? model)
        => model?.Child(child.Name) is not null || parent.Get<Model>()?.Of.OrNull() is { } shown && child.Name == shown.Name + "(Clone)";

    static void WriteMembers(XElement element, object owner, object plain, string prefix, SceneObject root)
    {
        foreach (var member in AuthoredMember.Of(owner.GetType()))
        {
            var (value, usual) = (member.Read(owner), member.Read(plain));
            if (value is null || Equals(value, usual) || member is { Kind: MemberKind.Value, IsList: false } && usual is not null && Values.Write(value) == Values.Write(usual))
                continue;
            var items = member.IsList ? ((IEnumerable)value).Cast<object?>().OfType<object>().ToArray() : [value];
            if (member.Kind == MemberKind.Record)
            {
                foreach (var record in items)
                {
                    var inner = new XElement(member.ItemType.IsAbstract ? record.GetType().Name : member.Name);
                    WriteMembers(inner, record, Activator.CreateInstance(record.GetType())!, "", root);
                    element.Add(inner);
                }
                continue;
            }
            var texts = items.Select(item => Say(item, member, root)).OfType<string>();
            // If the object has a single component, the attribute does not need the component's name. It still needs this name if an attribute for the
            // placement of the object is called the same.
            var isPlain = element.Attribute("with") is null && !Placement.IsPlacement(member.Name.ToLowerInvariant());
            Say(element, (isPlain ? "" : prefix) + member.Name, string.Join(", ", texts), "");
        }
    }

    static string? Say(object item, AuthoredMember member, SceneObject root) => member.Kind switch
    {
        MemberKind.Value => Values.Write(item),
        MemberKind.Asset => KeyOf(item),
        MemberKind.Reference when ((item as Component)?.Object ?? (item as Transform)?.Object ?? item as SceneObject) is { } other => Assets.GetKey(other) ?? PathOf(other, root),
        _ => null,
    };

    /// <summary>Returns the key of an asset. A material that was copied for a single object has the key of the original material.</summary>
    static string KeyOf(object asset)
    {
        if (Assets.GetKey(asset) is { } key) return key;
        var name = (asset as Material)?.Name.Replace(" (Instance)", "") ?? "";
        return Assets.Has<Material>(name) ? name : throw new NotSupportedException($"有一個 {asset.GetType().Name} 不是 content/ 裡的檔案，不能寫進範本。");
    }

    static string? PathOf(SceneObject target, SceneObject root)
    {
        if (target == root) return root.Name.Replace("(Clone)", "");
        if (!target.Transform.IsBelow(root.Transform)) return null;
        return target.Parent == root ? target.Name : $"{PathOf(target.Parent!, root)}/{target.Name}";
    }

    static void Say(XElement element, string name, string value, string usual)
    {
        if (value != usual) element.SetAttributeValue(name, value);
    }
}
