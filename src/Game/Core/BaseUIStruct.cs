namespace Kelto;

/// <summary>
/// A repeated part of a view, such as a row or a card. It wraps the scene object of that part. After the object is destroyed, all calls do nothing.
/// </summary>
public class BaseUIStruct(SceneObject? wrapped)
{
    public SceneObject? gameObject => wrapped.OrNull();

    public bool activeSelf => gameObject?.ActiveSelf ?? false;

    public Transform? transform => gameObject?.Transform;

    public virtual void Release() => gameObject?.Destroy();

    public void SetActive(bool active)
    {
        if (wrapped.Exists()) wrapped.ActiveSelf = active;
    }

    public void SetParent(Transform? parent) => transform?.SetParent(parent);

    public void SetAsFirstSibling() => transform?.MoveToFirst();

    public void SetAsLastSibling() => transform?.MoveToLast();
}
