namespace Kelto;

/// <summary>
/// Selects which action runs at the events of an attack animation. A unit has a list of up to three actions, for example for its hits: <c>Behaviour_1</c>
/// selects the first.
/// </summary>
public enum BehaviourType { Behaviour_1, Behaviour_2, Behaviour_3 }
