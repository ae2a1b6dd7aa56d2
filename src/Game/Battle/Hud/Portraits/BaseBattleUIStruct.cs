namespace Kelto.BattleScene;

/// <summary>A part of a panel that is no component, such as a page, a row or an icon. Its object may be null.</summary>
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
