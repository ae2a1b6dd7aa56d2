namespace Kelto;

/// <summary>A service of a scene, see <see cref="Core"/>.</summary>
public interface IGameSystem
{
    Task Initialize() => Task.CompletedTask;

    void Release()
    {
    }
}
