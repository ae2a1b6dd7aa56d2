namespace Kelto.Editors;

/// <summary>A set of commands that the tester's panel offers.</summary>
public abstract class IGMCommand(GMTools tools)
{
    protected const string NULL_STRING = "", DEFAULT_LOG = "命令不正確";

    /// <param name="groupID">Under which of the panel's tabs it stands.</param>
    /// <param name="msg">How it is written.</param>
    protected void AddCommand(int groupID, string command, string commandName, string msg) => tools.AddCommand(groupID, command, commandName, msg);
}
