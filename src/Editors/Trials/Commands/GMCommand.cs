namespace Kelto.Editors;

/// <summary>
/// Commands that testers can use in the running game. They only change the client. If the server must know a change, it gets the same requests as from a
/// player.
/// </summary>
public sealed partial class GMCommand : IGMCommand
{
    readonly Entry[] commands;

    public GMCommand(GMTools tools) : base(tools) => commands = [.. AccountTests, .. BattleTests, .. OtherTests, .. ProgramTests, .. LessonTests];

    static UserNetwork? User => UserNetwork.GetInstance();

    /// <summary>Adds all commands to the panel, which shows those of the selected group.</summary>
    public void AddGMButton()
    {
        foreach (var command in commands) AddCommand(command.Group, command.Keyword, command.Caption, command.Hint);
    }

    /// <summary>Runs a command and returns its result as a message.</summary>
    /// <param name="msg">The keyword, and its argument if there is one.</param>
    public string Command(string[] msg)
        => Array.Find(commands, command => command.Keyword == msg[0])?.Run(msg.ElementAtOrDefault(1) ?? NULL_STRING) ?? DEFAULT_LOG;

    /// <param name="Run">Runs the command with the text after the keyword, and returns a message; null if the command had no effect.</param>
    sealed record Entry(int Group, string Keyword, string Caption, string Hint, Func<string, string?> Run);
}
