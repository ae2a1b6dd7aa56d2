namespace Kelto.BattleScene;

/// <summary>Base class for small parts of a panel, such as icons, that do not need a component of their own.</summary>
/// <param name="gameObject">The object that shows this part; null if the panel has no such object.</param>
public abstract class BaseBattleUIStruct(SceneObject? gameObject)
{
    protected SceneObject? gameObject { get; } = gameObject;

    public bool activeSelf => gameObject.OrNull()?.ActiveSelf ?? false;

    public void SetActive(bool isActive) => gameObject.OrNull()?.ActiveSelf = isActive;

    /// <summary>Called when the part is no longer needed, so that a subclass can release what it has loaded.</summary>
    public virtual void Release()
    {
    }
}
