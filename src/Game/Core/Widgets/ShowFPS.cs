namespace Kelto;

/// <summary>Shows the number of frames per second in the text on its object.</summary>
public sealed class ShowFPS : Component
{
    int frame;
    float seconds;

    protected override void OnUpdate()
    {
        frame++;
        seconds += Clock.UnscaledDelta;
        if (seconds > 0) Get<Text>()!.Value = $"FPS : {frame / seconds:0.0}";
        if (seconds > 1) (frame, seconds) = (0, 0);
    }
}
