namespace Kelto.DormScene;

/// <summary>Tells of every touch, wherever it lands, to whoever waits for one under a key of her own.</summary>
public sealed class DormInputSystem : IGameSystem, IUpdatable
{
    readonly Dictionary<string, Listener> listeners = [];
    readonly List<string> wantRemoveAction = [];

    /// <summary>Where a touch began, kept here by whoever asks later how far it has gone.</summary>
    public Vector2 startPosition { get; set; }

    /// <summary>The first finger, in pixels, where it is or was last.</summary>
    public Vector2 clickPosition { get; private set; }

    /// <summary>Ignored where the key is taken already. A release is told only after a press that came later than this.</summary>
    public void AddClickDetect(string detectKey, Action? downAction, Action? upAction)
        => listeners.TryAdd(detectKey, new Listener(downAction, upAction));

    /// <summary>From the next frame on nothing is told there.</summary>
    public void RemoveClickDetect(string detectKey) => wantRemoveAction.Add(detectKey);

    public void Update()
    {
        foreach (var key in wantRemoveAction) listeners.Remove(key);
        wantRemoveAction.Clear();

        var touch = Input.Touches is [var first, ..] ? first : (Touch?)null;
        if (touch is not null) clickPosition = touch.Value.Position;
        if (listeners.Count == 0) return;
        // Whoever is told may wait for another touch at once.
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
