namespace Kelto.BattleScene;

/// <summary>A part of a panel that is no component: a page, a row, an icon. Its object may be missing.</summary>
public abstract class BaseBattleUIStruct(SceneObject? gameObject)
{
    protected SceneObject? gameObject { get; } = gameObject;

    public bool activeSelf => gameObject.OrNull()?.ActiveSelf ?? false;

    public void SetActive(bool isActive) => gameObject.OrNull()?.ActiveSelf = isActive;

    /// <summary>Gives back what it owns.</summary>
    public virtual void Release()
    {
    }
}
