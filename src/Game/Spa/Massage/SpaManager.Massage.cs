using System.Collections;
using Kelto.MainScene;

namespace Kelto.SpaScene;

// Massages for tired units. No button of the game opens them yet: they begin with <see cref="StartSpa"/>.
public sealed partial class SpaManager
{
    /// <summary>Facial expression of a unit that is seen from behind. With closed eyes, the unit would look angry.</summary>
    const FaceExpressionBattle Expression = FaceExpressionBattle.Face2;

    const float FadeSeconds = 0.8f, LeanSpeed = 6, PauseAfterMassage = 3;

    [Authored] public SpaBench bench = null!;
    [Authored] public SpaCamera spaCamera = null!;
    [Authored] public MassageUI massageUI = null!;
    [Authored] public SpaSimple spaSimple = null!;

    /// <summary>Black overlay that hides the change from one mode of the spa to another.</summary>
    [Authored] public Image fade = null!;

    /// <summary>
    /// Has a child object for each <see cref="AcheArea"/>. The child contains the seat of the massaged unit, and an object "Chart1" that defines the aching
    /// points.
    /// </summary>
    [Authored] public SceneObject charts = null!;

    /// <summary>Maximum pointer movement to which the body reacts, in UI units. The body does not move further if the pointer does.</summary>
    [Authored] public float limit = 60;

    /// <summary>How far the body moves for each UI unit of the pointer movement, as a value of the animator parameters X and Y.</summary>
    [Authored] public float bodyReact = 0.016f;

    readonly LatestLoad model = new();
    DampedValue lean;

    public SpaState curState { get; private set; }

    public AcheArea curArea { get; private set; }

    /// <summary>Index of the massaged unit in <see cref="SpaBench.Guests"/>; -1 before the first massage.</summary>
    public int curCharIndex { get; private set; } = -1;

    /// <summary>Model of the massaged unit; null while there is no massage.</summary>
    public CharacterModel? SpaModel { get; private set; }

    SceneObject Seat => charts.Child($"{curArea}")!;

    /// <summary>Starts the massages.</summary>
    /// <param name="done">Runs while the screen is black.</param>
    /// <param name="firstGuest">Index in <see cref="SpaBench.Guests"/> of the first unit that is massaged.</param>
    /// <returns>False if there is no unit with this index.</returns>
    public bool StartSpa(Action? done, int firstGuest)
    {
        if (!IsStandBy(firstGuest)) return false;
        TransToMode(SpaState.Massage, () =>
        {
            done?.Invoke();
            curCharIndex = firstGuest;
        }, null);
        return true;
    }

    /// <summary>Ends the massages and shows all units on the bench.</summary>
    public void ResetToStandBy(Action? done) => TransToMode(SpaState.Standby, done, null);

    public bool IsStandBy(int guest) => guest >= 0 && guest < bench.Guests.Count;

    /// <summary>Fades to black, changes the mode and fades in again. The call is ignored during another change.</summary>
    /// <param name="actionInBlack">Runs while the screen is black.</param>
    /// <param name="after">Runs after the change.</param>
    public void TransToMode(SpaState state, Action? actionInBlack, Action? after)
    {
        if (curState == SpaState.Transition) return;
        curState = SpaState.Transition;
        fade.Object.ActiveSelf = true;
        fade.Alpha = 0;
        fade.FadeTo(1, FadeSeconds).Then(() =>
        {
            actionInBlack?.Invoke();
            SwitchMode(state).Forget();
        });

        async Task SwitchMode(SpaState next)
        {
            await this.SwitchMode(next);
            if (IsDestroyed) return;
            fade.FadeTo(0, FadeSeconds).Then(() =>
            {
                fade.Object.ActiveSelf = false;
                curState = next;
                after?.Invoke();
            });
        }
    }

    /// <summary>Returns a random area of the body that differs from the last one.</summary>
    public static AcheArea RandomState(AcheArea last)
    {
        var areas = ((AcheArea[])[AcheArea.Back, AcheArea.Arm, AcheArea.Lag]).Where(area => area != last).ToArray();
        return areas[Chance.Between(0, areas.Length)];
    }

    /// <summary>Removes the objects of the previous mode and prepares the next one.</summary>
    public async Task SwitchMode(SpaState state)
    {
        Clear();
        if (state == SpaState.Massage) await SetUpMassage();
        if (IsDestroyed) return;
        var isMassage = SpaModel is not null;
        bench.Object.ActiveSelf = !isMassage;
        if (state == SpaState.Massage_Simple) spaSimple.StartSpa(bench.Guests, firstGuest: 0, () => ResetToStandBy(null));
        spaCamera.SwitchCam(isMassage ? curArea : state is SpaState.Result or SpaState.Massage_Simple ? AcheArea.Result : AcheArea.None);
        // The short version of the massages has its own skip button, so hide the button of the shortcut menu.
        ShortcutSceneManager.GetInstance()?.SetToggleButtonActive(state != SpaState.Massage_Simple);
        if (state == SpaState.Standby) OpenUI(spaUI, null);
        else
        {
            nowShowUI?.HideUI(null);
            nowShowUI = null;
        }
    }

    protected override void OnUpdate()
    {
        if (curState != SpaState.Massage || SpaModel is null) return;
        var activePoint = massageUI.apList.FirstOrDefault(static point => point.isHolding);
        foreach (var point in massageUI.apList) point.Show(activePoint is null || point.isHolding);

        var movement = activePoint is null ? Vector2.Zero : Vector2.Clamp(activePoint.dragDir2 * activePoint.reaction, new Vector2(-limit), new Vector2(limit));
        lean.Advance(new Vector4(movement * bodyReact, 0, 0), LeanSpeed, Clock.Delta);
        SpaModel.Animator!.SetFloat("X", lean.Value.X);
        SpaModel.Animator.SetFloat("Y", lean.Value.Y);
        spaCamera.SetSoftLevel(activePoint?.Progress ?? 0);
    }

    async Task SetUpMassage()
    {
        curArea = RandomState(curArea);
        var (guest, animator) = (bench.Guests[curCharIndex], AddressableTools.LoadAssetAsync<AnimatorController>($"C_04_00000_{curArea}.controller"));
        await model.Run(Tools.WhenAll(SpaBench.Load(guest.PresetID), animator), loaded =>
        {
            SpaModel = SpaBench.CreateModel(loaded.Item1);
            if (SpaModel is null) return;
            Seat.ActiveSelf = true;
            SpaModel.Transform.SetParent(Seat.Transform, keepWorld: false);
            (SpaModel.Transform.LocalPosition, SpaModel.Transform.LocalAngles) = (Vector3.Zero, Vector3.Zero);
            SpaModel.Animator!.Controller = loaded.Item2;
            if (curArea == AcheArea.Back) SpaModel.ChangeFace(Expression);
            massageUI.Object.ActiveSelf = true;
            massageUI.backButton.Clicked = () => ResetToStandBy(null);
            massageUI.Set(Seat.Child("Chart1")!.Get<Chart>()!, SpaModel.Transform.Child("Root")!, OnPointCompleted);
        });
    }

    void OnPointCompleted(AchePoint point)
    {
        if (point.acheType == AcheType.Pain) SpaModel!.Animator!.SetTrigger("Pain");
        var isOver = massageUI.apList.All(static other => other.isFinished);
        PlayComment(isOver ? TalkLineState.SpaDone : TalkLineState.SpaReaction);
        if (isOver) this.StartRoutine(ContinueWithNext());
    }

    /// <summary>Massages the next unit on the bench after a short pause. After the last unit, all units return to the bench.</summary>
    IEnumerator ContinueWithNext()
    {
        yield return Wait.Seconds(PauseAfterMassage);
        if (!StartSpa(null, curCharIndex + 1)) TransToMode(SpaState.Result, null, () => this.StartRoutine(ReturnToBench()));
    }

    IEnumerator ReturnToBench()
    {
        yield return Wait.Seconds(PauseAfterMassage);
        ResetToStandBy(null);
    }

    void PlayComment(TalkLineState state)
    {
        var lines = new TalkLineBase();
        lines.LoadCharacterLinePlot(bench.Guests[curCharIndex].PresetID, TalkLineScene.Spa, state, TalkLineRelationShip.General);
        if (lines.loadContent is not { Length: > 0 } texts) return;
        var line = Chance.Between(0, texts.Length);
        massageUI.bubble.Show(texts[line], lines.StopVoice);
        Speak().Forget();

        async Task Speak()
        {
            if (await AudioController.InTime(lines.LoadVoice(line)) is not null && !IsDestroyed) lines.PlayVoice(null, bStopOthers: true, bCanbebreak: true);
        }
    }

    void Clear()
    {
        Routines.StopAll(this);
        model.Cancel();
        massageUI.Clear();
        massageUI.Object.ActiveSelf = false;
        spaSimple.Clear();
        lean = default;
        SpaModel?.CharacterGameObject.Destroy();
        SpaModel = null;
        foreach (var seat in charts.Transform.Children) seat.Object.ActiveSelf = false;
    }
}
