namespace Kelto.Editors.Rigs;

/// <summary>Marks a template to try something on. It does nothing.</summary>
public sealed class TestPutOnSB : Component;
