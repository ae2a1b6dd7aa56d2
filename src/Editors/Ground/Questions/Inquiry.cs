namespace Kelto.Editors;

/// <summary>A sheet that waits for an answer. Without one it has the default: when Escape is pressed, and when the scene is left.</summary>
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
        if (Input.WasPressed(Key.Escape)) Answer(default);
        else if (Input.WasPressed(Key.Enter)) OnEnter();
    }

    protected override void OnDestroyed() => Answer(default);
}
