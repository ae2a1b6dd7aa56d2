namespace Kelto.Editors;

/// <summary>Base class for a set of commands in the panel for testers.</summary>
public abstract class IGMCommand(GMTools tools)
{
    protected const string NULL_STRING = "", DEFAULT_LOG = "命令不正確";

    /// <param name="groupID">Index of the command's group in the panel, 0 to 4.</param>
    /// <param name="msg">Explains how to write the command.</param>
    protected void AddCommand(int groupID, string command, string commandName, string msg) => tools.AddCommand(groupID, command, commandName, msg);
}
