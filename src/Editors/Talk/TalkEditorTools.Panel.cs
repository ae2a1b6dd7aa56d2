using System.Globalization;
using System.Runtime.CompilerServices;
using Kelto.AssetMenu;
using Kelto.Editors.Plots;
using RTE;
using static Kelto.Pharagraphs;

namespace Kelto.Editors;

public static partial class TalkEditorTools
{
    /// <summary>Background name for a line without a background. An empty name keeps the background of the line before.</summary>
    public const string NoBackground = "None";

    public const string NoBackgroundPicture = "RTE/TalkEditor/UI/noBackground.png", NoCGPicture = "RTE/TalkEditor/UI/noCG.png";

    /// <summary>Part of the name of each full-body picture. Only the name of a face can follow it.</summary>
    const string FullBody = "_full";

    /// <summary>Offset from a block to its panel, in drawing units at 100 % zoom.</summary>
    static readonly Vector3 panelOffset = new(100, 40, 0);

    static readonly ConditionalWeakTable<Image, LatestLoad> pictures = [];

    /// <summary><c>Places</c> are the letters of the character slots, <c>Options</c> those of the options.</summary>
    public static readonly string[] Places = ["A", "B", "C", "D", "E"], Options = Places[..MostLinks];

    /// <summary>The five personalities: name of the panel's part for the text, and of the paragraph's field.</summary>
    public static readonly (string Part, string Field)[] Personalities =
        [("Gentle", "gentleID"), ("Energy", "energyID"), ("Natural", "naturalID"), ("Indifferent", "indifferentID"), ("Arrogant", "arrogantID")];

    /// <summary>Opens the panel beside the selected block.</summary>
    public static void EditorBlock(SceneObject plot, SceneObject panel, PlotAssetMenu plotAssetMenu)
    {
        if (GetRightBtnGameObjectIndex() < 0) return;
        infoMenu = panel;
        // The fields of the panel have no effect while this is false, so filling them changes nothing.
        isEditorBlock = false;
        InfoMenuInit(panel, plotAssetMenu);
        PlacePanel(plot, panel);
        panel.ActiveSelf = true;
        isEditorBlock = true;
    }

    /// <summary>Fills the panel from the paragraph of the selected block.</summary>
    public static void InfoMenuInit(SceneObject panel, PlotAssetMenu plotAssetMenu)
    {
        var node = plotAssetMenu.plotParagraphs[GetRightBtnGameObjectIndex()];
        Write("PharagraphsID/General/InputField", node.pharagraphsID);
        foreach (var (part, field) in Personalities) Write($"PharagraphsID/{part}/InputField", node.Get<object>(field));

        Write("Background/BBackground/InputField", node.background);
        Switch("Background/BBackground/ShowBackground", node.background != NoBackground);
        ShowPicture(panel, "Background/BBackground/Image", FindBackgroundPicture(node.background));
        Write("SlidePicture/InputField", node.slidePicture);
        Write("BGM/InputField", node.BGM);
        Write("Voice/InputField", node.voice);

        foreach (var place in Places)
        {
            var picture = node.Get<string>(place + "_CG");
            Write($"Actor_{place}/Effect/InputField", node.Get<object>(place + "_Effect"));
            Choose($"Actor_{place}/Effect/EffectPos", node.Get<object>(place + "EffectPosition"));
            Write($"Actor_{place}/InputField", picture);
            ShowPicture(panel, $"Actor_{place}/{place}_CG_Background/CG", FindCG(picture) ?? NoCGPicture);
            Choose($"Actor_{place}/Act/Dropdown", node.Get<object>(place + "_CG_Act"));
            Write($"Actor_{place}/ActTime/InputField", node.Get<object>(place + "_Act_Time"));
            Switch($"Actor_{place}/Light", node.actor.Contains(place));
            Choose($"Actor_{place}/TeamMateTalk", node.Get<object>(place + "teamMateTalk"));
        }
        Choose("ScreenEffect/Dropdown", node.screenEffect);
        Switch("ScreenEffect/IsShake", node.screenShake);
        foreach (var option in Options)
        {
            panel.Child("Select" + option)!.ActiveSelf = true;
            Write($"Select{option}/InputField", node.Get<object>($"option{option}ID"));
            Write($"Select{option}/Jump/InputField", node.Get<object>($"option{option}Jump"));
            Write($"Select{option}/Favorability/InputField", node.Get<object>("favorability" + option));
            Switch($"isLeader/{option}/{option}isLeader", node.Get<bool>(option + "isLeader"));
        }
        Choose("Event/Type/Dropdown", node.talkEvent);
        Write("Event/ID/InputField", node.eventID);

        void Write(string path, object value)
            => panel.Child(path)!.Get<InputField>()!.SetQuietly(Convert.ToString(value, CultureInfo.InvariantCulture)!);
        void Switch(string path, bool value) => panel.Child(path)!.Get<Toggle>()!.SetQuietly(value);
        void Choose(string path, object value) => panel.Child(path)!.Get<Dropdown>()!.SetQuietly((int)value);
    }

    /// <summary>Loads and shows a picture. Ignores the result if another picture was requested for the same image during the load.</summary>
    public static void ShowPicture(SceneObject panel, string part, string path)
    {
        var image = panel.Child(part)!.Get<Image>()!;
        var latest = pictures.GetOrCreateValue(image);
        if (Stock<Sprite>(path) is { } known)
        {
            latest.Cancel();
            image.Sprite = known;
        }
        else latest.Run(RunTimeEditor.LoadAsset<Sprite>(path), picture => image.Sprite = picture).Forget();
    }

    /// <summary>
    /// Returns the path of the picture that represents a character on the panel. This is the card with the same face if there is one, otherwise the card with
    /// the default face or the full-body picture.
    /// Returns null if the name is not that of an existing full-body picture.
    /// </summary>
    public static string? FindCG(string name)
    {
        var end = name.IndexOf(FullBody, StringComparison.Ordinal);
        if (end < 0) return null;
        var (drawing, face) = (name[..end], name[(end + FullBody.Length)..]);
        if (!Assets.Has<Sprite>(drawing + FullBody) || face != "" && !Assets.Has<FullBodyCGAssetMenu>(name + ".asset")) return null;
        string[] pictures = [$"{drawing}_card{face}", drawing + "_card", drawing + FullBody];
        return $"{CG_PATH}{pictures.First(Assets.Has<Sprite>)}.png";
    }

    /// <summary>Returns the path of the picture that represents a background on the panel.</summary>
    public static string FindBackgroundPicture(string background)
        => background is "" or NoBackground ? NoBackgroundPicture : BG_PAHT + FindBackgroundSprite(background) + ".jpg";

    /// <summary>Returns the name of the sprite that represents a background. A place at another time of day has no sprite of its own, so its usual one is returned.</summary>
    public static string FindBackgroundSprite(string background)
        => !Assets.Has<Sprite>(background) && background.LastIndexOf('_') is > 0 and var end && Assets.Has<Sprite>(background[..end]) ? background[..end] : background;

    /// <summary>Marks the parts of the panel where a value is missing.</summary>
    public static void CheckError(SceneObject panel, Pharagraphs paragraph)
    {
        var faults = ParagraphFaults.Find(paragraph).ToHashSet();
        foreach (var part in ParagraphFaults.Parts) panel.Child(part + "/Error")!.ActiveSelf = faults.Contains(part);
    }

    /// <summary>Shows on each block of the graph how many values are missing in its line.</summary>
    public static void CheckIllegalAmount(PlotAssetMenu plotAssetMenu)
    {
        foreach (var (block, paragraph) in blockList.Zip(plotAssetMenu.plotParagraphs))
        {
            var count = ParagraphFaults.Count(paragraph);
            var badge = block.Child("illegalAmount")!;
            badge.ActiveSelf = count > 0;
            if (count > 0) ShowPicture(badge, "Image", BadgeOf(count));
        }
    }

    /// <summary>Shows "P" instead of a text number on the blocks whose lines have a text for each personality.</summary>
    public static void CheckIDType(PlotAssetMenu plotAssetMenu)
    {
        foreach (var (block, paragraph) in blockList.Zip(plotAssetMenu.plotParagraphs))
            if (ParagraphFaults.IsByPersonality(paragraph)) SetLabel(block, "P");
    }

    public static void SetLabel(SceneObject block, object number) => block.Child("BlockNumber")!.Get<Text>()!.Value = Label + number;

    static string BadgeOf(int count) => $"RTE/TalkEditor/UI/number{(count < 10 ? $"{count}" : "N")}.png";

    static void PlacePanel(SceneObject plot, SceneObject panel)
    {
        if (nowRightBtnSelectGameObject.OrNull() is { } block)
            panel.Transform.Position = block.Transform.Position + panelOffset * plot.Transform.WorldScale.X;
    }
}
