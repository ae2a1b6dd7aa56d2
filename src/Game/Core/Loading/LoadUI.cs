namespace Kelto;

[Unbuilt]
public sealed class LoadUI : Component
{
    public LoadUI_FullScreen loadingPanel_FullScreen = null!;
    public static LoadUI? GetInstance() => null;
    public static Task Cover(Func<Task> work) => work();
}

public sealed class LoadUI_FullScreen : Component { public void SetSliderValue(float value) { } }
