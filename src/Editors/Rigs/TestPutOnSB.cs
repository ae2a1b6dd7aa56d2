namespace Kelto.Editors.Rigs;

/// <summary>Marks a template that is used for tests. The component does nothing.</summary>
public sealed class TestPutOnSB : Component;
