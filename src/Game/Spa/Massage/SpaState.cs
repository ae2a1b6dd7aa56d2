namespace Kelto.SpaScene;

/// <summary>Mode of the spa.</summary>
public enum SpaState
{
    Standby, Massage, Result, Transition, Massage_Simple,
}
