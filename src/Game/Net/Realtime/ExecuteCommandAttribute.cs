namespace Kelto.Networking;

/// <summary>Marks the method that receives a command. The parameter of the method contains the data of the command.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExecuteCommandAttribute(int commandId) : Attribute
{
    public ExecuteCommandAttribute(SBCommand command) : this((int)command)
    {
    }

    public int CommandId => commandId;
}
