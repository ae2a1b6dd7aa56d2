namespace RTE.CharacterEditor;

/// <summary>Belongs to the states of the working copy of an animator.</summary>
public class StateMachineBehaviourHandler;
