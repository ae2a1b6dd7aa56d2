namespace Kelto.SpaScene;

/// <summary>What goes on at the springs.</summary>
public enum SpaState
{
    Standby, Massage, Result, Transition, Massage_Simple,
}
