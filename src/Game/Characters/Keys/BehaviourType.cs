namespace Kelto;

/// <summary>An attack can have up to three actions for the events in its animations. This value selects the action for one animation.</summary>
public enum BehaviourType { Behaviour_1, Behaviour_2, Behaviour_3 }
