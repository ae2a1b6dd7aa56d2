namespace Kelto.Editors.Rigs;

/// <summary>
/// Applies the values of a data asset to each copy of a template, such as its animator and the parts that swing, for example hair and clothes.
/// </summary>
public abstract class AssetMenuHandle<T> : Component where T : RigAssetMenu
{
    [Authored] public T? AssetMenu { get; set; }

    /// <summary>Loads the data asset that belongs to the name of the model, as a copy. If there is none, <see cref="AssetMenu"/> becomes null.</summary>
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

    /// <summary>Returns the start of a model's name: "C_01_06006" for "C_01_06006_Skin(Clone)", "sword" for "sword(Clone)".</summary>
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
