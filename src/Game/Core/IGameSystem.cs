namespace Kelto;

/// <summary>
/// A service that a scene has only once, for example the placement of furniture. Other code finds it by its type, with <see cref="Core.GetSystem"/>.
/// </summary>
public interface IGameSystem
{
    Task Initialize() => Task.CompletedTask;

    void Release()
    {
    }
}
