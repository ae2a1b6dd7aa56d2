namespace Kelto;

/// <summary>Lists objects of a scene, so that other code can find them by name.</summary>
public sealed class GameAssetReference : Component
{
    [Authored] public List<SceneObject> m_references = [];

    Dictionary<string, SceneObject>? m_referencesDict;

    /// <summary>Returns the component of this type in the loaded scenes; null if no scene has one.</summary>
    public static GameAssetReference? GetInstance() => Only<GameAssetReference>.Instance;

    /// <summary>Returns the listed object with this name. Throws an exception if the name is not listed.</summary>
    public SceneObject Find(string i_key) => (m_referencesDict ??= m_references.ToDictionary(reference => reference.Name))[i_key];
}
