using System.Runtime.CompilerServices;

namespace Kelto.Editors;

/// <summary>Registers the components of the tools, which content files use by name. Call <c>Load</c> before any content is loaded.</summary>
public static class EditorTypes
{
    public static void Load() => RuntimeHelpers.RunModuleConstructor(typeof(EditorTypes).Module.ModuleHandle);
}
