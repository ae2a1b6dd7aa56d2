namespace Kelto;

/// <summary>A button in a list that stands for a row of a table, and for what the player has reached of it.</summary>
public abstract class InfoBase<T> : Component
{
    [Authored] public Button m_btn = null!;
    [Authored] public Text m_name = null!;
    [Authored] public Text? m_storyname;
    [Authored] public Image? m_image;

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
}
