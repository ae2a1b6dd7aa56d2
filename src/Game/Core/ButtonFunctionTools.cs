namespace Kelto;

[Unbuilt]
public static class ButtonFunctionTools { public static void OpenLoginScene(Action? i_done = null) { } }
