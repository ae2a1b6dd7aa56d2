namespace Kelto;

/// <summary>Table of story parts. Each contains the ID of its first paragraph.</summary>
public class TalkPreset : Preset<TalkPreset>
{
    public int paragraphsStartID;

    protected override string? FileName => null;
}
