namespace Kelto;

/// <summary>Which of up to three actions a movement's keys call.</summary>
public enum BehaviourType { Behaviour_1, Behaviour_2, Behaviour_3 }
