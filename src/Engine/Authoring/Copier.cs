/*
 * Duplicates a tree of scene objects in two passes. CopyTree first creates all objects and
 * components and records each original with its twin in a dictionary. CopyValues then writes the
 * authored members, and Translate looks up each reference there. The second pass needs the
 * complete dictionary, because a component may refer to an object that comes later in the tree.
 * CopyRecord starts with an empty dictionary, so its references to engine objects stay the same.
 */
using System.Collections;

namespace Engine;

/// <summary>Copies objects with their children. References between them point to the copies; other references stay the same.</summary>
static class Copier
{
    public static SceneObject Copy(SceneObject source, SceneObject? parent)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = CopyTree(source, copies);
        copy.Name = source.Name + "(Clone)";
        foreach (var (original, twin) in copies)
        {
            Channel.KeepAuthored(original, twin);
            // Objects and transforms are also in the dictionary, but CopyTree has already filled
            // them.
            if (original is Component component) CopyValues(component, (Component)twin, copies);
        }

        // The copy is still unplaced here, so it joins its parent or the active scene with its
        // values set.
        if (parent is not null) copy.Transform.SetParent(parent.Transform, keepWorld: false);
        else Scenes.Active.Add(copy);
        return copy;
    }

    /// <summary>Returns a copy of an object that contains settings of a component. The copy has the same authored values.</summary>
    public static T CopyRecord<T>(T record) where T : class => (T)TranslateRecord(record, []);

    static SceneObject CopyTree(SceneObject source, Dictionary<object, object> copies)
    {
        var copy = SceneObject.Unplaced(source.Name, source.Transform is RectTransform);
        copy.Layer = source.Layer;
        copy.Tag = source.Tag;
        copy.ActiveSelf = source.ActiveSelf;
        copy.Transform.TakePlacement(source.Transform);
        copies[source] = copy;
        copies[source.Transform] = copy.Transform;
        // The new component has only its default values until CopyValues runs.
        foreach (var component in source.Components) copies[component] = copy.Add(component.GetType());
        foreach (var child in source.Transform.Children) CopyTree(child.Object, copies).Transform.SetParent(copy.Transform, keepWorld: false);
        return copy;
    }

    static void CopyValues(Component source, Component copy, Dictionary<object, object> copies)
    {
        foreach (var member in AuthoredMember.Of(source.GetType())) member.Write(copy, Translate(member.Read(source), copies));
    }

    /// <summary>
    /// A reference to a child within the tree becomes its twin; one to an object outside has no
    /// entry and is kept. Arrays must come before IList, which they also implement. A struct is
    /// passed on whole, without translating references inside it.
    /// </summary>
    static object? Translate(object? value, Dictionary<object, object> copies) => value switch
    {
        null or string or ValueType => value,
        EngineObject reference => copies.GetValueOrDefault(reference, reference),
        Delegate call => BoundCall.Redirect(call, target => copies.GetValueOrDefault(target, target)),
        Array array => TranslateArray(array, copies),
        IList list => TranslateList(list, copies),
        _ => TranslateRecord(value, copies),
    };

    static Array TranslateArray(Array array, Dictionary<object, object> copies)
    {
        // Clone keeps the element type and length; the loop then replaces each item.
        var copy = (Array)array.Clone();
        for (var i = 0; i < copy.Length; i++) copy.SetValue(Translate(copy.GetValue(i), copies), i);
        return copy;
    }

    static IList TranslateList(IList list, Dictionary<object, object> copies)
    {
        var copy = (IList)Activator.CreateInstance(list.GetType())!;
        foreach (var item in list) copy.Add(Translate(item, copies));
        return copy;
    }

    /// <summary>Objects that contain settings of a component are copied, because each component needs its own. All other objects are shared.</summary>
    static object TranslateRecord(object value, Dictionary<object, object> copies)
    {
        var members = AuthoredMember.Of(value.GetType());
        // An AuthoredRecord is copied even without authored members.
        if (members.Length == 0 && value is not AuthoredRecord) return value;
        // Needs a parameterless constructor. Members that are not authored keep the values it
        // gives them.
        var copy = Activator.CreateInstance(value.GetType())!;
        foreach (var member in members) member.Write(copy, Translate(member.Read(value), copies));
        return copy;
    }
}
