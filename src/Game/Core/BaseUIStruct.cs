namespace Kelto;

/// <summary>A repeated part of a view, such as a row or a card, around the object that shows it. Once that is gone nothing happens any more.</summary>
public class BaseUIStruct(SceneObject? shown)
{
    public SceneObject? gameObject => shown.OrNull();

    public bool activeSelf => gameObject?.ActiveSelf ?? false;

    public Transform? transform => gameObject?.Transform;

    public virtual void Release() => gameObject?.Destroy();

    public void SetActive(bool active)
    {
        if (shown != null) shown.ActiveSelf = active;
    }

    public void SetParent(Transform? parent) => transform?.SetParent(parent);

    public void SetAsFirstSibling() => transform?.MoveToFirst();

    public void SetAsLastSibling() => transform?.MoveToLast();
}
