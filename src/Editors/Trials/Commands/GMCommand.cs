namespace Kelto.Editors;

/// <summary>What testers can do to the running game. All of it happens in the client, and whatever the server has to know goes the way of the players.</summary>
public sealed partial class GMCommand : IGMCommand
{
    readonly Entry[] commands;

    public GMCommand(GMTools tools) : base(tools) => commands = [.. AccountTests, .. BattleTests, .. OtherTests, .. ProgramTests, .. LessonTests];

    static UserNetwork? User => UserNetwork.GetInstance();

    /// <summary>Names all commands to the panel.</summary>
    public void AddGMButton()
    {
        foreach (var command in commands) AddCommand(command.Group, command.Keyword, command.Caption, command.Hint);
    }

    /// <summary>Says what came of it.</summary>
    /// <param name="msg">The keyword, and what stands behind it.</param>
    public string Command(string[] msg)
        => Array.Find(commands, command => command.Keyword == msg[0])?.Run(msg.ElementAtOrDefault(1) ?? NULL_STRING) ?? DEFAULT_LOG;

    /// <param name="Run">Takes what stands behind the keyword, and returns the answer; null where nothing has come of it.</param>
    sealed record Entry(int Group, string Keyword, string Caption, string Hint, Func<string, string?> Run);
}
