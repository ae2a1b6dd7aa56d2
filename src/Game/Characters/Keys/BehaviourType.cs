namespace Kelto;

/// <summary>Index of the action that an animation event calls.</summary>
public enum BehaviourType { Behaviour_1, Behaviour_2, Behaviour_3 }
