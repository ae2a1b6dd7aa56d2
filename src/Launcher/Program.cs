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

var isVisit = options.Screens.Count > 0;
try
{
    Client.Start(options.Size, options.Player, asNewPlayer: isVisit);
}
catch (Exception exception) when (exception is ContentException or PlatformNotSupportedException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}

try
{
    return isVisit ? Walks.SavePictures(options.Screens, options.Folder) : Client.Play(options.Scene, options.Frames);
}
finally
{
    Client.Stop();
}
