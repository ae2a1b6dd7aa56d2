namespace Kelto;

/// <summary>A point on the road of a map: it stands for a row of a table, and for what the player has reached of it.</summary>
public abstract class InfoBase<T> : Component
{
    [Authored] public Button m_btn = null!;
    [Authored] public Text m_name = null!;
    [Authored] public Image? m_image;

    /// <summary>Whom one meets there.</summary>
    [Authored] public Image face = null!;

    /// <summary>The slope on which it lies. Where there is no road, a cord leads on to the next point.</summary>
    [Authored] public Image land = null!;
    [Authored] public SceneObject cord = null!;

    readonly Latest portrait = new();

    /// <summary>The row.</summary>
    public int ID { get; private set; }

    public T? Data { get; protected set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public virtual void SetPresetData(int id)
    {
        ID = id;
        SetName(id);
    }

    public abstract void SetName(int id);

    /// <summary>Looks like the chosen one. The action runs when it does.</summary>
    public abstract void OnSelected(Action? completed);

    /// <summary>Looks like all others again.</summary>
    public abstract void OnDefault(Action? completed);

    /// <param name="slope">Null where there is no road.</param>
    public void StandOnRoad(Sprite? slope, Color light, bool isLast)
    {
        land.Object.ActiveSelf = slope is not null;
        (land.Sprite, land.Color) = (slope, light);
        cord.ActiveSelf = slope is null && !isLast;
        // Points of different kinds stand in one row.
        Transform.MoveToLast();
    }

    protected void ShowFace(string picture)
        => portrait.Take(AddressableTools.LoadAssetSpriteAsync(picture), sprite => face.Sprite = sprite).Forget();
}
