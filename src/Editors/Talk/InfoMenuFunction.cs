using System.Globalization;
using Kelto.Editors.Plots;
using RTE;

namespace Kelto.Editors;

/// <summary>
/// The panel that edits one line of a story. It checks each change at once and writes it into the paragraph, or shows a message if the value is invalid.
/// The fields have no effect while the panel is closed, so filling them changes nothing.
/// </summary>
public sealed partial class InfoMenuFunction
{
    const string Title = "系統訊息", NotOneID = "對話編號必須為數字", NotOneOption = "選項編號必須為數字", General = "PharagraphsID/General/InputField";
    const string ShowBackground = "Background/BBackground/ShowBackground", BackgroundName = "Background/BBackground/InputField", BackgroundPicture = "Background/BBackground/Image";

    static readonly string[] missingLinks =
        ["此對話並無連接下一段對話，無法設定轉跳編號", "此對話並無連接兩個下一段對話，無法設定轉跳編號", "此對話並無連接三個下一段對話，無法設定轉跳編號"];

    public readonly string BGM_PATH = "Assets/aa/Audio/BGM", VOICE_PATH = "Assets/aa/Audio/SE", EFFECT_PATH = "Assets/aa/Effect/UIScenes", BG_PATH = "Assets/aa/UI/0006";

    public PlotAssetMenu plotAssetMenu = null!;
    public SceneObject infoMenu = null!;
    public bool isInit;

    /// <summary>The paragraph that is edited; null while the panel is closed.</summary>
    Pharagraphs? Paragraph
        => TalkEditorTools.isEditorBlock && TalkEditorTools.GetRightBtnGameObjectIndex() is >= 0 and var index ? plotAssetMenu.plotParagraphs[index] : null;

    public void Init(SceneObject refInfoMenu, PlotAssetMenu refPlotAssetMenu)
    {
        (infoMenu, plotAssetMenu, isInit) = (refInfoMenu, refPlotAssetMenu, true);
        OnText(General, GeneralIDOnChanged);
        foreach (var (part, field) in TalkEditorTools.Personalities)
            OnText($"PharagraphsID/{part}/InputField", node => PersonalityIDOnChanged(node, $"PharagraphsID/{part}/InputField", field));

        OnChoice("ScreenEffect/Dropdown", static (node, value) => node.screenEffect = (Pharagraphs.ScreenEffect)value);
        OnSwitch("ScreenEffect/IsShake", static (node, isOn) => node.screenShake = isOn);
        OnChoice("Event/Type/Dropdown", static (node, value) => node.talkEvent = (Pharagraphs.TalkEvent)value);
        OnText("Event/ID/InputField", node => ReadNumber("Event/ID/InputField", "事件編號必須為數字", number => node.eventID = number));
        foreach (var (i, option) in TalkEditorTools.Options.Index())
        {
            OnText($"Select{option}/InputField", node => OptionIDOnChanged(node, i));
            OnText($"Select{option}/Jump/InputField", node => OptionJumpOnChanged(node, i));
            OnText($"Select{option}/Favorability/InputField", node => FavorabilityOnChanged(node, option));
            OnSwitch($"isLeader/{option}/{option}isLeader", (node, isOn) => node.Set(option + "isLeader", isOn));
        }

        OnClick("BGM/Image", OpenBGMFile);
        OnText("BGM/InputField", node => node.BGM = KeepIfEmptied("BGM/InputField", node.BGM));
        OnClick("Voice/Image", async node => node.voice = await Pick("Voice/InputField", "選擇語音檔案", VOICE_PATH, FileExtension.mp3, ".mp3") ?? node.voice);
        OnText("Voice/InputField", node => node.voice = KeepIfEmptied("Voice/InputField", node.voice));
        OnClick("Background/BBackground", OpenBackgroundFile);
        OnClick("Background/BBackground/Folder", OpenBackgroundFile);
        OnSwitch(ShowBackground, (_, isOn) => Field(BackgroundName).Value = isOn ? "" : TalkEditorTools.NoBackground);
        OnText(BackgroundName, BGFileOnChanged);
        OnClick("SlidePicture/Image", async node => node.slidePicture = await Pick("SlidePicture/InputField", "選擇滑入圖片檔案", BG_PATH, FileExtension.Image, "") ?? node.slidePicture);
        OnText("SlidePicture/InputField", node => node.slidePicture = KeepIfEmptied("SlidePicture/InputField", node.slidePicture));
        foreach (var place in TalkEditorTools.Places) InitActor(place);
        InitWords();
    }

    /// <summary>
    /// Sets the number of the text that all personalities share. This removes the texts for single personalities, because a line has either one or the other.
    /// </summary>
    void GeneralIDOnChanged(Pharagraphs node)
    {
        var text = Field(General).Value;
        if (!IsNumber(text, out var number))
        {
            if (text != "") Refuse(General, NotOneID);
            else
            {
                node.pharagraphsID = 0;
                TalkEditorTools.SetLabel(TalkEditorTools.blockList[TalkEditorTools.GetRightBtnGameObjectIndex()], 0);
            }
            return;
        }
        SetGeneralID(node, number);
        foreach (var place in TalkEditorTools.Options) Choice($"Actor_{place}/TeamMateTalk").Value = 0;
    }

    void SetGeneralID(Pharagraphs node, int number)
    {
        node.pharagraphsID = number;
        Announce(TalkEditorTools.GetRightBtnGameObjectIndex());
        ClearPersonalities(node, isShown: true);
    }

    void PersonalityIDOnChanged(Pharagraphs node, string path, string field)
    {
        var text = Field(path).Value;
        if (IsNumber(text, out var number))
        {
            node.Set(field, number);
            node.pharagraphsID = 0;
            Field(General).SetQuietly("0");
            Announce(TalkEditorTools.GetRightBtnGameObjectIndex());
        }
        else if (text != "") Refuse(path, NotOneID);
        else node.Set(field, 0);
    }

    void OptionIDOnChanged(Pharagraphs node, int option) => ReadNumber($"Select{TalkEditorTools.Options[option]}/InputField", NotOneOption, number =>
    {
        node.Set($"option{TalkEditorTools.Options[option]}ID", number);
        if (option > 0 || node.childNodeIndex is not [var first, ..] || number == 0 && node.childNodeIndex.Count > 1) return;
        var (from, to) = (TalkEditorTools.blockList[TalkEditorTools.GetRightBtnGameObjectIndex()], TalkEditorTools.blockList[first]);
        foreach (var (line, ends) in TalkEditorTools.lineList.Zip(TalkEditorTools.lineConnectBlock))
            if (ends[0] == from && ends[1] == to)
            {
                if (number != 0) TalkEditorTools.ShowOption(line, 0);
                else line.Child("Option")!.ActiveSelf = false;
            }
    });

    /// <summary>
    /// Changes the text number to which an option jumps. This is the text number of the next paragraph, so that paragraph gets the new number, too.
    /// </summary>
    void OptionJumpOnChanged(Pharagraphs node, int option)
    {
        var path = $"Select{TalkEditorTools.Options[option]}/Jump/InputField";
        ReadNumber(path, NotOneOption, number =>
        {
            var hasLink = node.childNodeIndex.Count > option;
            if (!hasLink && number != 0)
            {
                TalkEditorTools.SystemMessage(Title, missingLinks[option], 1);
                Field(path).Value = "0";
                return;
            }
            TalkEditorTools.SetJump(node, option, number);
            if (!hasLink) return;
            var child = plotAssetMenu.plotParagraphs[node.childNodeIndex[option]];
            child.pharagraphsID = number;
            if (number != 0) ClearPersonalities(child, isShown: false);
            Announce(node.childNodeIndex[option]);
        });
    }

    void FavorabilityOnChanged(Pharagraphs node, string option)
    {
        var path = $"Select{option}/Favorability/InputField";
        // A minus sign alone is the beginning of a negative number, not an error.
        if (Field(path).Value == "-") node.Set("favorability" + option, 0);
        else ReadNumber(path, "好感度必須為數字", number => node.Set("favorability" + option, number));
    }

    async Task OpenBGMFile(Pharagraphs node)
    {
        var isWav = await RunTimeEditor.DisplayDialog("選擇檔案類型", "請選擇 BGM 檔案類型", "WAV", "MP3");
        node.BGM = await Pick("BGM/InputField", "選擇背景音樂檔案", BGM_PATH, isWav ? FileExtension.wav : FileExtension.mp3, isWav ? ".wav" : ".mp3") ?? node.BGM;
    }

    async Task OpenBackgroundFile(Pharagraphs node)
    {
        if (Toggle(ShowBackground).IsOn) await Pick(BackgroundName, "選擇背景圖片檔案", BG_PATH, FileExtension.Image, ".jpg");
    }

    void BGFileOnChanged(Pharagraphs node)
    {
        node.background = Field(BackgroundName).Value;
        TalkEditorTools.ShowPicture(infoMenu, BackgroundPicture, TalkEditorTools.FindBackgroundPicture(node.background));
        Toggle(ShowBackground).SetQuietly(node.background != TalkEditorTools.NoBackground);
    }

    /// <summary>Updates the text number of a line: on its block in the graph, and in all lines that lead to it.</summary>
    void Announce(int index)
    {
        var node = plotAssetMenu.plotParagraphs[index];
        TalkEditorTools.SetLabel(TalkEditorTools.blockList[index], node.pharagraphsID);
        foreach (var parent in node.parentNodeIndex.Select(parent => plotAssetMenu.plotParagraphs[parent]))
            for (var option = 0; option < parent.childNodeIndex.Count; option++)
                if (parent.childNodeIndex[option] == index) TalkEditorTools.SetJump(parent, option, node.pharagraphsID);
    }

    void ClearPersonalities(Pharagraphs node, bool isShown)
    {
        foreach (var (part, field) in TalkEditorTools.Personalities)
        {
            node.Set(field, 0);
            if (isShown) Field($"PharagraphsID/{part}/InputField").SetQuietly("0");
        }
    }

    /// <summary>
    /// Passes the number in a field to <paramref name="take"/>. An empty field changes nothing, and other text shows the message <paramref name="refusal"/>.
    /// </summary>
    void ReadNumber(string path, string refusal, Action<int> take)
    {
        var text = Field(path).Value;
        if (IsNumber(text, out var number)) take(number);
        else if (text != "") Refuse(path, refusal);
    }

    void Refuse(string path, string refusal)
    {
        Field(path).Value = "";
        TalkEditorTools.SystemMessage(Title, refusal, 1);
    }

    /// <summary>Opens a file dialog and writes the name of the selected file into a field.</summary>
    /// <returns>File name without extension; null if the author selected no file of this type.</returns>
    async Task<string?> Pick(string path, string title, string folder, FileExtension kind, string extension)
        => Take(path, await RunTimeEditor.OpenFilePanel(title, folder, kind), extension);

    string? Take(string path, string file, string extension)
    {
        if (Path.GetExtension(file) is not { Length: > 0 } own || !file.Contains(extension)) return null;
        return Field(path).Value = Path.GetFileName(file).Replace(own, "");
    }

    /// <summary>
    /// Returns an empty string if the author has cleared the field. Returns the old value after any other input, because files can only be selected in a
    /// dialog.
    /// </summary>
    string KeepIfEmptied(string path, string value) => Field(path).Value == "" ? "" : value;

    static bool IsNumber(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);

    InputField Field(string path) => infoMenu.Child(path)!.Get<InputField>()!;

    Dropdown Choice(string path) => infoMenu.Child(path)!.Get<Dropdown>()!;

    Toggle Toggle(string path) => infoMenu.Child(path)!.Get<Toggle>()!;

    void OnText(string path, Action<Pharagraphs> changed) => Field(path).Changed += _ => Run(changed);

    void OnChoice(string path, Action<Pharagraphs, int> changed) => Choice(path).Changed += value => Run(node => changed(node, value));

    void OnSwitch(string path, Action<Pharagraphs, bool> changed) => Toggle(path).Changed += isOn => Run(node => changed(node, isOn));

    void OnClick(string path, Func<Pharagraphs, Task> clicked)
        => infoMenu.Child(path)!.Get<Button>()!.Clicked += () => Run(node => clicked(node).Forget());

    void Run(Action<Pharagraphs> change)
    {
        if (Paragraph is { } node) change(node);
    }
}
