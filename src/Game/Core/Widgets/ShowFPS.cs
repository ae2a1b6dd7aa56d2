namespace Kelto;

/// <summary>Writes into the text on its object how many frames there are in a second.</summary>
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
