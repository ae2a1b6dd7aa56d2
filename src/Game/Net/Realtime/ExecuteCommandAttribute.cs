namespace Kelto.Networking;

/// <summary>Marks the method that hears of a command. It takes what the command brings.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExecuteCommandAttribute(int commandId) : Attribute
{
    public ExecuteCommandAttribute(SBCommand command) : this((int)command)
    {
    }

    public int CommandId => commandId;
}
