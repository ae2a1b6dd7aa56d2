using System.Runtime.CompilerServices;

namespace Kelto.Editors;

/// <summary>Content names the tools' components, too, so they have to be there before it is read.</summary>
public static class EditorTypes
{
    public static void Load() => RuntimeHelpers.RunModuleConstructor(typeof(EditorTypes).Module.ModuleHandle);
}
