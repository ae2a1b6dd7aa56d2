namespace Kelto.BattleScene;

/// <summary>Base class for small parts of a panel that are no components, such as icons. The object of a part may be null.</summary>
public abstract class BaseBattleUIStruct(SceneObject? gameObject)
{
    protected SceneObject? gameObject { get; } = gameObject;

    public bool activeSelf => gameObject.OrNull()?.ActiveSelf ?? false;

    public void SetActive(bool isActive) => gameObject.OrNull()?.ActiveSelf = isActive;

    /// <summary>Releases the resources of this part.</summary>
    public virtual void Release()
    {
    }
}
