namespace Kelto.DormScene;

/// <summary>Notifies its listeners of every touch, wherever it is on the screen. Each listener registers with its own key.</summary>
public sealed class DormInputSystem : IGameSystem, IUpdatable
{
    readonly Dictionary<string, Listener> listeners = [];
    readonly List<string> wantRemoveAction = [];

    /// <summary>Position where a touch began, in pixels. A listener stores it here, to measure the distance of the movement later.</summary>
    public Vector2 startPosition { get; set; }

    /// <summary>Current or last position of the first touch, in pixels.</summary>
    public Vector2 clickPosition { get; private set; }

    /// <summary>Registers a listener. Nothing happens if the key is already in use.</summary>
    /// <param name="upAction">Runs on release, but only if the touch began after the registration.</param>
    public void AddClickDetect(string detectKey, Action? downAction, Action? upAction)
        => listeners.TryAdd(detectKey, new Listener(downAction, upAction));

    /// <summary>Removes a listener at the start of the next frame.</summary>
    public void RemoveClickDetect(string detectKey) => wantRemoveAction.Add(detectKey);

    public void Update()
    {
        foreach (var key in wantRemoveAction) listeners.Remove(key);
        wantRemoveAction.Clear();

        var touch = Input.Touches is [var first, ..] ? first : (Touch?)null;
        if (touch is not null) clickPosition = touch.Value.Position;
        if (listeners.Count == 0) return;
        // Copy the list: a listener may register again during the call.
        if (touch?.Phase == TouchPhase.Began)
            foreach (var listener in listeners.Values.ToArray())
            {
                listener.IsPressed = true;
                listener.Down?.Invoke();
            }
        else if (touch is null or { Phase: TouchPhase.Ended })
            foreach (var listener in listeners.Values.Where(static listener => listener.IsPressed).ToArray())
            {
                listener.IsPressed = false;
                listener.Up?.Invoke();
            }
    }

    sealed record Listener(Action? Down, Action? Up)
    {
        public bool IsPressed { get; set; }
    }
}
