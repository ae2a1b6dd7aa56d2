namespace Kelto.SpaScene;

/// <summary>Mode of the spa: the units rest, or they are massaged. Massage_Simple is the short version of the massages.</summary>
public enum SpaState
{
    Standby, Massage, Result, Transition, Massage_Simple,
}
