/*
 * Keeps the picture, act, effect and highlight of each character slot consistent between the panel
 * and the edited line. InitActor wires the inputs of a slot to handlers, which check the input and
 * store it in the line under keys built from the slot letter, such as "A_CG". Handlers depend on
 * one another: assigning Value or IsOn lets the handler of that input carry the change on, while
 * SetQuietly only changes what is shown. Handlers that can change the speaker read the old one
 * first and end in FollowSpeaker, which updates the name plate.
 */
using System.Globalization;
using Kelto.Editors.Plots;
using RTE;
using static Kelto.Pharagraphs;

namespace Kelto.Editors;

public sealed partial class InfoMenuFunction
{
    /// <summary>Connects the input fields of one character slot with the edited line.</summary>
    /// <param name="place">Letter of the slot, "A" to "E".</param>
    void InitActor(string place)
    {
        var actor = "Actor_" + place;
        OnClick($"{actor}/{place}_CG_Background", _ => OpenCharacterFile(place));
        OnClick(actor + "/Folder", _ => OpenCharacterFile(place));
        // Goes through Value, so that CharacterFileOnChanged stores the new picture name and shows
        // the picture.
        OnChoice(actor + "/Face", (_, face) => Field(actor + "/InputField").Value = story!.WithFace(Field(actor + "/InputField").Value, face));
        OnText(actor + "/InputField", node => CharacterFileOnChanged(node, place));
        // The change handler ignores unknown names during typing, so they are dealt with only when
        // the author leaves the field.
        Field(actor + "/InputField").Ended += name => Run(node => RestoreCharacterFile(node, place, name));
        OnChoice(actor + "/Act/Dropdown", (node, act) => ActOnChanged(node, place, (CG_act)act));
        OnText(actor + "/ActTime/InputField", node => ActTimeOnChanged(node, place));
        OnSwitch(actor + "/Light", (node, _) => ActorOnChanged(node));
        OnClick(actor + "/Effect/Image", _ => Pick(actor + "/Effect/InputField", "選擇特效檔案", EFFECT_PATH, FileExtension.Prefab, ".prefab"));
        OnText(actor + "/Effect/InputField", node => EffectNameChanged(node, place));
        Field(actor + "/Effect/InputField").Ended += name => Run(_ =>
        {
            if (name != "" && !Assets.Has<SceneObject>(name + ".prefab")) Refuse(actor + "/Effect/InputField", $"沒有特效「{name}」。");
        });
        OnChoice(actor + "/Effect/EffectPos", (node, spot) => EffectPositionOnChanged(node, place, (EffectPosition)spot));
        OnChoice(actor + "/TeamMateTalk", (node, member) =>
        {
            node.Set(place + "teamMateTalk", (TeamMateTalk)member);
            // A team member takes the place of a picture, so the slot's picture name is cleared.
            Field(actor + "/InputField").Value = "";
        });
    }

    /// <summary>
    /// Reads the dropdown, not the line; choice 0 means no team member.
    /// </summary>
    bool IsOfTeam(string place) => Choice($"Actor_{place}/TeamMateTalk").Value != 0;

    async Task OpenCharacterFile(string place)
    {
        if (IsOfTeam(place)) TalkEditorTools.SystemMessage(Title, $"立繪{place}設定為隊長立繪，無法指定立繪", 1);
        else Take($"Actor_{place}/InputField", await TalkEditorTools.ChooseCG() ?? "", ".png");
    }

    void CharacterFileOnChanged(Pharagraphs node, string place)
    {
        var field = Field($"Actor_{place}/InputField");
        if (IsOfTeam(place)) field.Value = "";
        // The speaker must be read before the line changes, because FollowSpeaker renames the name
        // plate only if it still shows this earlier speaker.
        var (name, speaker) = (field.Value, story?.FindSpeaker(node));
        var picture = TalkEditorTools.FindCG(name);
        // The author is still typing the name. Until it is complete, the character keeps its picture.
        if (name != "" && picture is null) return;
        // An act needs a picture; choice 0 also leads ActOnChanged to set the act time to 0.
        if (name == "") Choice($"Actor_{place}/Act/Dropdown").Value = 0;
        node.Set(place + "_CG", name);
        TalkEditorTools.ShowPicture(infoMenu, $"Actor_{place}/{place}_CG_Background/CG", picture ?? TalkEditorTools.NoCGPicture);
        if (name == "") Toggle($"Actor_{place}/Light").IsOn = false;
        FollowSpeaker(node, speaker);
    }

    /// <summary>Shows the old picture name again if the author has left the field with an unknown one.</summary>
    void RestoreCharacterFile(Pharagraphs node, string place, string name)
    {
        if (name == "" || TalkEditorTools.FindCG(name) is not null) return;
        // Restores the name from the line, which still holds the last accepted one.
        Field($"Actor_{place}/InputField").SetQuietly(node.Get<string>(place + "_CG"));
        TalkEditorTools.SystemMessage(Title, $"沒有立繪「{name}」，維持原來的。", 1);
    }

    void ActOnChanged(Pharagraphs node, string place, CG_act act)
    {
        if (act != CG_act.Null && (Field($"Actor_{place}/InputField").Value != "" || IsOfTeam(place)))
        {
            node.Set(place + "_CG_Act", act);
            return;
        }
        // Reached when the act is Null or the slot has neither picture nor team member; act and
        // time are cleared together.
        node.Set(place + "_CG_Act", CG_act.Null);
        node.Set(place + "_Act_Time", 0f);
        Field($"Actor_{place}/ActTime/InputField").SetQuietly("0");
        // Choosing no act is valid and needs no message. It also ends the nested call that the
        // dropdown reset below can cause.
        if (act == CG_act.Null) return;
        Choice($"Actor_{place}/Act/Dropdown").Value = 0;
        TalkEditorTools.SystemMessage(Title, "沒有立繪或是為隊長，則無法設定立繪演出", 1);
    }

    void ActTimeOnChanged(Pharagraphs node, string place)
    {
        var field = Field($"Actor_{place}/ActTime/InputField");
        if (Choice($"Actor_{place}/Act/Dropdown").Value == 0)
        {
            node.Set(place + "_Act_Time", 0f);
            field.SetQuietly("0");
            TalkEditorTools.SystemMessage(Title, "沒有立繪演出，無法設定演出時間", 1);
            return;
        }
        // The invariant culture makes "1.5" mean the same on each system. "1,5", "NaN" and
        // infinite values count as no number and store 0.
        var isNumber = float.TryParse(field.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) && float.IsFinite(seconds);
        node.Set(place + "_Act_Time", isNumber ? seconds : 0f);
        // An empty field stores 0 without a message, so the author can clear it before typing.
        if (!isNumber && field.Value != "") Refuse($"Actor_{place}/ActTime/InputField", "演出時間必須為數字");
    }

    void EffectNameChanged(Pharagraphs node, string place)
    {
        var name = Field($"Actor_{place}/Effect/InputField").Value;
        node.Set(place + "_Effect", name);
        if (name == "") Choice($"Actor_{place}/Effect/EffectPos").Value = 0;
    }

    void EffectPositionOnChanged(Pharagraphs node, string place, EffectPosition spot)
    {
        // Checks the effect name stored by EffectNameChanged. NoEffect is accepted even without a
        // name, so the reset below does not bring up the message again.
        if (spot == EffectPosition.NoEffect || node.Get<string>(place + "_Effect") != "")
        {
            node.Set(place + "EffectPosition", spot);
            return;
        }
        Choice($"Actor_{place}/Effect/EffectPos").Value = 0;
        TalkEditorTools.SystemMessage(Title, "無特效不可選擇特效位置", 1);
    }

    /// <summary>Updates the highlighted characters. Only a character with a picture or a member of the player's team can be highlighted.</summary>
    void ActorOnChanged(Pharagraphs node)
    {
        foreach (var place in TalkEditorTools.Places)
        {
            var light = Toggle($"Actor_{place}/Light");
            // Lights that are off, team members and slots with a picture pass.
            if (!light.IsOn || IsOfTeam(place) || node.Get<string>(place + "_CG") != "") continue;
            light.IsOn = false;
            TalkEditorTools.SystemMessage(Title, "無立繪沒辦法成為發話者", 1);
            // Leaves node.actor unwritten here; switching the light off leads back to this method
            // through OnSwitch.
            return;
        }
        var speaker = story?.FindSpeaker(node);
        // Joins the letters of the lit slots in the order of Places, for example "AC" for A and C,
        // or an empty string if none is lit.
        node.actor = string.Concat(TalkEditorTools.Places.Where(place => Toggle($"Actor_{place}/Light").IsOn));
        FollowSpeaker(node, speaker);
    }
}
