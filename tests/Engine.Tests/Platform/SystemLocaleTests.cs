using static SDL.SDL3;

namespace Engine.Tests;

public sealed class SystemLocaleTests
{
    /// <summary>With a locale that is missing or does not use UTF-8, the game would crash at the first Chinese character.</summary>
    [Theory]
    [InlineData("xx_XX.UTF-8", "C.UTF-8")]
    [InlineData("C", "C.UTF-8")]
    [InlineData("C.utf8", "C.utf8")]
    public void OnlyUnusableLocaleIsReplaced(string selected, string expected)
    {
        if (!OperatingSystem.IsLinux()) Assert.Skip("Only Linux has this locale.");
        var previous = SDL_getenv_unsafe("LC_ALL");
        try
        {
            SDL_setenv_unsafe("LC_ALL", selected, 1);
            SystemLocale.RequireUtf8();
            Assert.Equal(expected, SDL_getenv_unsafe("LC_ALL"));
        }
        finally
        {
            if (previous is null) SDL_unsetenv_unsafe("LC_ALL");
            else SDL_setenv_unsafe("LC_ALL", previous, 1);
        }
    }
}
