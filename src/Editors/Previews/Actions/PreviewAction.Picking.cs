using System.Globalization;
using Kelto.BattleScene;

namespace RTE.CharacterEditor;

// Selects the target and the landing position, and lists the animations of the attack.
public sealed partial class PreviewAction
{
    /// <summary>
    /// Animations without a fixed duration, because it depends on the length of the path or on the aiming. <c>poleFlights</c> are those of pole weapons only.
    /// </summary>
    static readonly string[] flights = ["FarAtk01_01", "CloseRun01_02", "CloseJump01_02", "CloseJump02_01", "CloseAtk01_01", "CloseAtk02_01", "CloseAtk03_01", "Move_04"],
        poleFlights = ["Aim01", "CloseAtk01_02", "CloseAtk02_03", "CloseAtk03_02"];

    string[] order = [];
    Rows<Toggle>? orderRows;
    string motion = "";
    bool isAiming;

    [Authored] public Toggle motionRow = null!;
    [Authored] public SceneObject motionHint = null!;

    /// <summary>
    /// Selects a target with the first click and the landing position with the next one. The landing position follows the mouse while the button is pressed.
    /// </summary>
    void ClickSceneObj()
    {
        var ray = view.ScreenToRay(Input.Pointer);
        if (Input.WasPressed(Key.MouseLeft)) isAiming = IsFree() && !stage.ToggleTarget(ray) && Preview.Targets.Count > 0;
        isAiming &= Input.IsDown(Key.MouseLeft);
        if (isAiming) stage.ShowsWayBack |= stage.ChooseLanding(ray);
    }

    void StopClick()
    {
        Preview.ClearTargets();
        stage.ShowsWayBack = false;
    }

    void ShowMotions()
    {
        string[] now = stage.ShowsWayBack || isAiming ? [.. Preview.Motions] : [];
        motionHint.ActiveSelf = now.Length == 0;
        if (now.SequenceEqual(order)) return;
        order = now;
        (orderRows ??= new(motionRow)).Clear();
        foreach (var name in order)
        {
            var row = orderRows.Add();
            row.Object.Child("Text")!.Get<Text>()!.Value = name;
            row.Object.Child("Note")!.Get<Text>()!.Value = SayLength(name);
            row.Changed = _ => ChooseMotion(name);
        }
        if (!order.Contains(motion)) ChooseMotion(order.FirstOrDefault() ?? "");
    }

    string SayLength(string name)
        => flights.Contains(name) || Preview.Attacker!.WeaponType == WeaponType.Pole && poleFlights.Contains(name) ? "???"
            : (FindKeys(name)?.Length ?? 0).ToString("0.00", CultureInfo.InvariantCulture);

    void ChooseMotion(string name)
    {
        motion = name;
        ShowKeys();
    }

    /// <summary>Highlights an animation in the list: the one that is playing, or else the selected one.</summary>
    void MarkMotion()
    {
        var seen = Preview.IsRunning ? Preview.Attacker!.model!.Animator!.State().Name : motion;
        for (var i = 0; i < order.Length; i++) orderRows![i].SetQuietly(order[i] == seen);
    }
}
