/*
 * Turns the command line into one run that lists the screens, saves pictures or plays. The exit
 * code is 2 for invalid arguments, 1 for a caught error and otherwise 0, or the number of failures
 * if pictures are saved.
 */
using Launcher;

if (Options.Read(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}
if (options.ListsScreens)
{
    foreach (var name in UiScripts.ReadAll().Keys) Console.WriteLine(name);
    Console.WriteLine(Pictures.ScriptHelp);
    return 0;
}

var savesPictures = options.Screens.Count > 0;
try
{
    // Start stands outside the inner try, so Stop runs only after a Start that has returned.
    Client.Start(options.Size ?? Window.Fit(1920, 1080), options.Player, asNewPlayer: savesPictures, hasTutorial: !savesPictures && !options.Enters);
    try
    {
        if (savesPictures) return Pictures.Save(options.Screens, options.Folder, options.QualityLevel);
        Client.Play(options.Scene, script: options.Tours ? Entrance.Tour : options.Enters ? Entrance.OpenMainScreen : null);
        return 0;
    }
    finally
    {
        Client.Stop();
    }
}
catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException or PlatformNotSupportedException)
{
    Console.Error.WriteLine(exception.Message);
    // Show the error in a window only if a person plays. In an automatic run, nobody could close it.
    if (!savesPictures && !options.Enters) Window.ShowError("霧途 · Misty Road", exception.Message);
    return 1;
}
