namespace Kelto.Editors.Rigs;

/// <summary>Gives each copy of a template what its record says beside the shape.</summary>
public abstract class AssetMenuHandle<T> : Component where T : RigAssetMenu
{
    [Authored] public T? AssetMenu { get; set; }

    /// <summary>The record that is called like the model, as a copy of its own; none where there is no such record.</summary>
    public async Task LoadAssetMenu()
    {
        var key = $"{BaseName(Name)}_00.asset";
        AssetMenu = Assets.Has<T>(key) && await Assets.Load<T>(key) is { } record ? RecordCopy.Of(record) : null;
    }

    public void InsertParameter()
    {
        if (AssetMenu is not null) AssetMenuTools.InsertParameter(AssetMenu, Object);
    }

    protected override void OnCreated() => Begin().Forget();

    /// <summary>"C_01_06006" of "C_01_06006_Skin(Clone)", and "sword" of "sword(Clone)".</summary>
    static string BaseName(string name)
    {
        var parts = name.Split('(')[0].Split('_');
        return string.Join('_', parts.Take(parts[0].Length == 1 ? 3 : 1));
    }

    async Task Begin()
    {
        if (AssetMenu is null) await LoadAssetMenu();
        if (!IsDestroyed) InsertParameter();
    }
}
