namespace Kelto;

/// <summary>Base class for a point on a map's road, such as a stage or a side story. It combines a table row with the player's progress.</summary>
public abstract class InfoBase<T> : Component
{
    [Authored] public Button m_btn = null!;
    [Authored] public Text m_name = null!;
    [Authored] public Image? m_image;

    /// <summary>Portrait of the character whom the player meets at this point.</summary>
    [Authored] public Image face = null!;

    /// <summary>Picture of the hillside behind the stage or side story. Maps without a road show a cord that leads to the next stage instead.</summary>
    [Authored] public Image land = null!;
    [Authored] public SceneObject cord = null!;

    readonly LatestLoad portrait = new();

    /// <summary>ID of the stage or side story in its data table.</summary>
    public int ID { get; private set; }

    public T? Data { get; protected set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    public virtual void SetPresetData(int id)
    {
        ID = id;
        SetName(id);
    }

    public abstract void SetName(int id);

    /// <summary>Shows this stage or side story as selected, then runs the action.</summary>
    public abstract void OnSelected(Action? completed);

    /// <summary>Shows this stage or side story as not selected, then runs the action.</summary>
    public abstract void OnDefault(Action? completed);

    /// <summary>Shows the picture of the hillside behind the stage or side story.</summary>
    /// <param name="slope">The picture; null on maps without a road.</param>
    /// <param name="tint">Colour that tints the picture, for example at night.</param>
    /// <param name="isLast">True for the last point, which has no cord to a next one.</param>
    public void ShowLand(Sprite? slope, Color tint, bool isLast)
    {
        land.Object.ActiveSelf = slope is not null;
        (land.Sprite, land.Color) = (slope, tint);
        cord.ActiveSelf = slope is null && !isLast;
        // Stages and side stories are created by separate lists. Moving each one to the end puts them in display order.
        Transform.MoveToLast();
    }

    protected void ShowFace(string picture)
        => portrait.Run(AddressableTools.LoadAssetSpriteAsync(picture), sprite => face.Sprite = sprite).Forget();
}
