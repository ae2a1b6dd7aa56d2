namespace RTE;

/// <summary>A row that is lent to whichever list needs it.</summary>
public abstract class RTEBaseUIStruct : Component
{
    /// <summary>It knows its widgets.</summary>
    public bool IsInit { get; protected set; }

    public bool ActiveSelf => Object.ActiveSelf;

    public Transform? Parent => Transform.Parent;

    /// <summary>Comes before the first thing that it shows, which may be before it starts.</summary>
    public virtual void Init() => IsInit = true;

    public void SetActive(bool setActive) => Object.ActiveSelf = setActive;

    public void SetParent(Transform setParent) => Transform.SetParent(setParent);
}
