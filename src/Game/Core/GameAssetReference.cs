namespace Kelto;

/// <summary>Objects of a scene that others find by name.</summary>
public sealed class GameAssetReference : Component
{
    [Authored] public List<SceneObject> m_references = [];

    Dictionary<string, SceneObject>? m_referencesDict;

    /// <summary>The one of the loaded scenes.</summary>
    public static GameAssetReference? GetInstance() => Only<GameAssetReference>.Instance;

    /// <summary>A name that is not listed is an error.</summary>
    public SceneObject Find(string i_key) => (m_referencesDict ??= m_references.ToDictionary(reference => reference.Name))[i_key];
}
