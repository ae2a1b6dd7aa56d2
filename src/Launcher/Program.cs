using Launcher;

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}
if (options.ListsScreens)
{
    foreach (var name in Walks.Names) Console.WriteLine(name);
    return 0;
}

if (options.Screens.Count == 0) return Run(options.Player, () => Client.Play(options.Scene, options.Frames));

// Pictures are of a new player, whatever the one of this machine has done.
var newcomer = Directory.CreateTempSubdirectory("newcomer-");
try
{
    return Run(options.Player ?? newcomer.FullName, () => Walks.SavePictures(options.Screens, options.Folder));
}
finally
{
    newcomer.Delete(recursive: true);
}

int Run(string? player, Func<int> visit)
{
    Client.Start(options.Size, player);
    try
    {
        return visit();
    }
    finally
    {
        Client.Stop();
    }
}
