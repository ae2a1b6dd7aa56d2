namespace Kelto;

/// <summary>A service that is called every frame.</summary>
public interface IUpdatable
{
    void Update();
}
