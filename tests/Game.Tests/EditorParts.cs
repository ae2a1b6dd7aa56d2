/*
 * Loads the editor types when the test assembly's module initializes, before its tests.
 */
using System.Runtime.CompilerServices;
using Kelto.Editors;

namespace Kelto.Tests;

static class EditorParts
{
    [ModuleInitializer]
    internal static void Load() => EditorTypes.Load();
}
