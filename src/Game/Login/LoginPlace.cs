namespace Kelto;

public static class LoginPlace
{
    extension(ButtonFunctionTools)
    {
        /// <summary>Ends the run and begins a new one at the title.</summary>
        public static void OpenLoginScene(Action? i_done = null) => new Place("LoginScene") { HasShortcutMenu = false, EndsRun = true }.Open(i_done);
    }
}
