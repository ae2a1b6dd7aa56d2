namespace Kelto;

/// <summary>A panel that a room has on the system canvas, over all scenes.</summary>
public interface ISystemPanel
{
    /// <summary>Once, when the texts of the system are there.</summary>
    void Initialize();
}
