using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Engine;

/// <summary>The locale of Linux: the language and character set that the player has selected in the variables LC_ALL, LC_CTYPE and LANG.</summary>
static partial class SystemLocale
{
    const string Library = "libc";

    // The values of LC_ALL_MASK and CODESET in the C library.
    const int AllCategories = 0x1fbf, CharacterSet = 14;

    /// <summary>
    /// Selects the locale C.UTF-8 if the player's locale is not installed or does not use UTF-8. With such a locale, SDL crashes at the first Chinese character
    /// that the player composes with an input method. Call this method before SDL opens the screen.
    /// </summary>
    public static void RequireUtf8()
    {
        var locale = newlocale(AllCategories, "", 0);
        var isUtf8 = locale != 0 && Marshal.PtrToStringUTF8(nl_langinfo_l(CharacterSet, locale)) == "UTF-8";
        if (locale != 0) freelocale(locale);
        // Environment.SetEnvironmentVariable would not change what SDL sees.
        if (!isUtf8) SDL_setenv_unsafe("LC_ALL", "C.UTF-8", 1);
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint newlocale(int categories, string name, nint start);

    [LibraryImport(Library)]
    private static partial nint nl_langinfo_l(int item, nint locale);

    [LibraryImport(Library)]
    private static partial void freelocale(nint locale);
}
