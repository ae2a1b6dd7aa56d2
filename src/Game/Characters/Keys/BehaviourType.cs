namespace Kelto;

/// <summary>Selects one of the actions of an attack, which are numbered from 0. The keyframes of an animation state call the selected action.</summary>
public enum BehaviourType { Behaviour_1, Behaviour_2, Behaviour_3 }
