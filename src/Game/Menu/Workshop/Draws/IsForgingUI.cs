/*
 * Stages the soul stone scene between a paid draw of units and its results. SetGetShowUI picks the
 * stone's colour from the drawn units, wires both buttons and opens the scene, so it must run
 * before anything else here. A tap on the screen then plays animation and sound in a coroutine,
 * while the skip button goes straight to the end. Both paths finish in CloseGetShowUI, which runs
 * the caller's callback.
 */
using System.Collections;

namespace Kelto.MainScene;

/// <summary>Plays the animation after a workshop draw of units: the player taps a soul stone, and the new units approach.</summary>
public sealed class IsForgingUI : UIView<IsForgingUIControl>
{
    const float PlaySeconds = 4, OverlapSeconds = 0.3f, RestSeconds = 1.5f;
    const float BlinkSeconds = 1, BlinkAlpha = 0.5f, PromptFadeSeconds = 0.5f;
    const int Rare = 4, SurprisesInTen = 2;

    /// <summary>Root object of the animation that follows a workshop draw, and of its buttons.</summary>
    [Authored] public SceneObject GetShowUI = null!;
    [Authored("GetShowUI/ScreenButton")] public Button getShowScreenBtn = null!;
    [Authored("GetShowUI/SkipButton")] public Button getShowSkipBtn = null!;
    [Authored("GetShowUI/SkipButton/TextImg")] public Text getShowSkipTextImg = null!;
    [Authored("GetShowUI/TouchTextImg")] public Text getShowTouchTextImg = null!;
    [Authored] public AudioClip gacha1SE = null!, gacha2SE = null!;

    /// <summary>
    /// Stone and press effect in the current colour. SetGetShowUI replaces both for each draw, and
    /// closing hides only this pair.
    /// </summary>
    SceneObject curShowEffect = null!, curPressEffect = null!;

    static WorkshopUIControl Workshop => WorkshopUIControl.GetInstance()!;

    public void SetGetShowUI(int[] presetIDs, Action? i_onSkip)
    {
        // The colour is chosen once and passed on, because a second call could roll differently
        // for the best rarity, and the trigger would no longer match the stone. An empty array
        // counts as rarity 0 and gives blue.
        var color = CalculateGetShowType(presetIDs);
        curShowEffect = GetShowUI.Child($"ShowEffect/UI_soulStone_{color}")!;
        curPressEffect = GetShowUI.Child($"PressEffect/UI_soulStone002_{color}")!;
        curShowEffect.Get<SoulStone>()!.Prepare(presetIDs.Length);
        getShowScreenBtn.Clicked = () => this.StartRoutine(ScreenBtnAction(color, i_onSkip));
        getShowSkipBtn.Clicked = () => SkipBtnAction(i_onSkip);
        // The previous run may have hidden the skip button and disabled the screen button, so both
        // are restored.
        getShowSkipBtn.Object.ActiveSelf = true;
        getShowScreenBtn.Interactable = true;
        OpenGetShowUI();
    }

    /// <summary>
    /// Returns the colour of the soul stone for the highest rarity among the drawn units. The best rarity sometimes gets the colour of the second best, as a
    /// surprise.
    /// </summary>
    public static string CalculateGetShowType(int[] presetIDs) => presetIDs.Select(static id => SabrelPreset.Instance.DictID[id].rarity).DefaultIfEmpty().Max() switch
    {
        < Rare => "blue",
        Rare => "purple",
        _ => Chance.Between(0, 10) < SurprisesInTen ? "purple" : "rainbow",
    };

    void OpenGetShowUI()
    {
        Workshop.workshopUIView.HideLeftSideUI();
        GetShowUI.ActiveSelf = curShowEffect.ActiveSelf = true;
        foreach (var prompt in (Text[])[getShowSkipTextImg, getShowTouchTextImg])
        {
            // An earlier run can leave a prompt half faded or, after a tap, at 0.
            prompt.Alpha = 1;
            prompt.FadeTo(BlinkAlpha, BlinkSeconds).With(Ease.Linear).Repeat(backAndForth: true);
        }
    }

    IEnumerator ScreenBtnAction(string effectType, Action? doneAction)
    {
        Workshop.EnableBlocksRaycasts(false);
        getShowSkipBtn.Object.ActiveSelf = getShowScreenBtn.Interactable = false;
        // The endless blinking must end first, or it would compete with the fade-out on the same
        // text.
        StopBlinking();
        getShowTouchTextImg.FadeTo(0, PromptFadeSeconds);
        // Both routines start together, so the wait lasts as long as the longer one. With a first
        // clip of 3.5 s, sound takes 3.5 - 0.3 + 1.5 = 4.7 s and outlasts the 4 s animation.
        var (animation, sound) = (this.StartRoutine(PlayGachaAnimation(effectType)), this.StartRoutine(PlayGachaSE()));
        yield return animation;
        yield return sound;
        Workshop.EnableBlocksRaycasts(true);
        CloseGetShowUI(doneAction);
    }

    IEnumerator PlayGachaAnimation(string effectType)
    {
        curPressEffect.ActiveSelf = true;
        curShowEffect.Get<Animator>()!.SetTrigger($"UI_soulStone001_{effectType}");
        yield return Wait.Seconds(PlaySeconds);
    }

    IEnumerator PlayGachaSE()
    {
        AudioController.Instance?.PlaySE(gacha1SE);
        // Starts the second sound 0.3 s before the first ends, so that they overlap without a gap.
        yield return Wait.Seconds(gacha1SE.Length - OverlapSeconds);
        AudioController.Instance?.PlaySE(gacha2SE);
        yield return Wait.Seconds(RestSeconds);
    }

    void SkipBtnAction(Action? doneAction)
    {
        StopBlinking();
        CloseGetShowUI(doneAction);
    }

    void StopBlinking()
    {
        Tweens.Stop(getShowSkipTextImg);
        Tweens.Stop(getShowTouchTextImg);
    }

    /// <summary>
    /// Runs the callback last, when the scene is already hidden and the left side is back; null
    /// means nothing follows.
    /// </summary>
    void CloseGetShowUI(Action? doneAction)
    {
        curShowEffect.ActiveSelf = curPressEffect.ActiveSelf = GetShowUI.ActiveSelf = false;
        Workshop.workshopUIView.ShowLeftSideUI();
        doneAction?.Invoke();
    }
}
