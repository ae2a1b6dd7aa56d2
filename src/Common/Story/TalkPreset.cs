namespace Kelto;

/// <summary>Where a talk begins among the paragraphs.</summary>
public class TalkPreset : Preset<TalkPreset>
{
    public int paragraphsStartID;

    protected override string? FileName => null;
}
