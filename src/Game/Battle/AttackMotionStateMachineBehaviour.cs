namespace Kelto;

/// <summary>What happens at which moment of an attack.</summary>
[Unbuilt]
public sealed class AttackMotionStateMachineBehaviour : StateBehaviour
{
    /// <summary>The attack by whose name it is found.</summary>
    [Authored] public string stateName = "";
}
