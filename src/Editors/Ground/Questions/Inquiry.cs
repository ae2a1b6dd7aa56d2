namespace Kelto.Editors;

/// <summary>
/// Base class of dialogs that return an answer. If the author presses Escape or leaves the scene, the answer is the default value of its type.
/// </summary>
public abstract class Inquiry<T> : Component
{
    readonly TaskCompletionSource<T?> answer = new();

    [Authored] public Text title = null!;
    [Authored] public Button yes = null!;
    [Authored] public Button no = null!;

    protected Task<T?> Wait(string heading)
    {
        title.Value = heading;
        yes.Clicked = Accept;
        no.Clicked = () => Answer(default);
        return answer.Task;
    }

    protected void Answer(T? value) => answer.TrySetResult(value);

    protected abstract void Accept();

    protected virtual void OnEnter() => Accept();

    protected override void OnUpdate()
    {
        // While the author composes Chinese characters, Enter and Escape belong to the input method.
        if (Input.EditingKeys.Contains(Key.Escape)) Answer(default);
        else if (Input.EditingKeys.Contains(Key.Enter)) OnEnter();
    }

    protected override void OnDestroyed() => Answer(default);
}
