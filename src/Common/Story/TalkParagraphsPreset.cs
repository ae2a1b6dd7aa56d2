/*
 * Describes how story paragraphs are staged, with up to three character pictures, A to C, that
 * each have their own act and time; TalkContentPreset has the text.
 */
namespace Kelto;

/// <summary>Table of story paragraphs: characters, backgrounds and effects.</summary>
[LoadedAt(LoadTime.Login)]
public class TalkParagraphsPreset : Preset<TalkParagraphsPreset>
{
    public int plotNumber, paragraphsNumber;
    public string actor = "", actor_A_CG = "", actor_B_CG = "", actor_C_CG = "", actor_Name = "", background = "", voice = "", bgm = "";
    public string a_CG_Act = "", b_CG_Act = "", c_CG_Act = "";
    public float a_CG_Act_Time, b_CG_Act_Time, c_CG_Act_Time;
    public string effect = "", effectPosition = "", screenEffect = "";
    public int screenShake;

    /// <summary>
    /// Set here because the name differs from that of the class.
    /// </summary>
    protected override string? FileName => "Paragraphs";
}
