namespace Kelto.Editors;

/// <summary>Shows another sentence with every tap, in a speech bubble that adapts its size.</summary>
public sealed class SpeechSample : Component
{
    static readonly string[] sentences =
    [
        "霧散了再走。",
        "茶還熱著，坐一會兒吧，路不會自己跑掉。",
        "你帶傘了嗎？",
        "上回那盞燈是我點的，別告訴船家。",
    ];

    [Authored("Bubble/Text")] public Text speech = null!;
    [Authored] public TextContentFitter bubble = null!;

    int next;

    public void SayNext()
    {
        speech.Value = sentences[next++ % sentences.Length];
        bubble.Fit();
    }

    protected override void OnStarted() => SayNext();
}
