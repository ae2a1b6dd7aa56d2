namespace Kelto;

/// <summary>A panel that a feature adds to the system canvas, which is displayed above all scenes.</summary>
public interface ISystemPanel
{
    /// <summary>Called once, after the system texts are loaded.</summary>
    void Initialize();
}
