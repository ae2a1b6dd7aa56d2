/*
 * Connects three volume rows with the static Options and passes the levels on to the
 * AudioController. A change by the player runs through the row's Changed callback: store the
 * values, apply them, then call Explain. The reset button goes the other way: it writes the
 * defaults into Options, and Refresh copies them to the rows. Options is thus the shared state,
 * and it must be written before Apply or Refresh reads it.
 */
using System.Collections;

namespace Kelto.MainScene;

/// <summary>Options page for the volume of music, sound effects and voices.</summary>
public sealed class SoundUI : OptionPage
{
    const float SampleDelay = 0.25f;

    /// <summary>
    /// A new OptionSetting holds the initial values of its fields, which serve as the defaults for
    /// the reset. It is only read here.
    /// </summary>
    static readonly OptionSetting defaults = new();

    [Authored] public SliderSettingObj BGM = null!, SoundEffect = null!, Voice = null!;
    [Authored] public PublicButton initSettingBtn = null!;

    /// <summary>Short voice sample. It is played after a change of the voice volume.</summary>
    [Authored] public AudioClip syllable = null!;

    static AudioController? Sound => AudioController.Instance;

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        BGM.titleText.Value = Tools.GetSystemText(SystemText.BGM);
        SoundEffect.titleText.Value = Tools.GetSystemText(SystemText.SoundEffect);
        Voice.titleText.Value = Tools.GetSystemText(SystemText.Voice);
        Bind(BGM, static (isOn, level) => (Options.isBGMLevelChange, Options.bgmLevel) = (isOn, level));
        Bind(SoundEffect, static (isOn, level) => (Options.isSoundEffectLevelChange, Options.soundEffectLevel) = (isOn, level));
        Bind(Voice, (isOn, level) =>
        {
            (Options.isVoiceLevelChange, Options.voiceLevel) = (isOn, level);
            // Each change cancels the sample that still waits, so dragging the slider for 2
            // seconds gives one sample, 0.25 seconds after the last change. Switching the voices
            // off cancels it too. StopAll is given the whole page, so another routine started on
            // it would also end here.
            Routines.StopAll(this);
            if (isOn) this.StartRoutine(PlayVoiceSample());
        });
        initSettingBtn.SetBtnListener(InitalizationBtnAction);
    }

    public void InitalizationBtnAction()
    {
        (Options.isBGMLevelChange, Options.bgmLevel) = (defaults.isBGMLevelChange, defaults.bgmLevel);
        (Options.isSoundEffectLevelChange, Options.soundEffectLevel) = (defaults.isSoundEffectLevelChange, defaults.soundEffectLevel);
        (Options.isVoiceLevelChange, Options.voiceLevel) = (defaults.isVoiceLevelChange, defaults.voiceLevel);
        // Show sets the controls quietly, without the Changed callbacks of the rows, so Apply has
        // to be called separately.
        Refresh();
        Apply();
        Explain(initSettingBtn);
    }

    protected override void Refresh()
    {
        BGM.Show(Options.isBGMLevelChange, Options.bgmLevel);
        SoundEffect.Show(Options.isSoundEffectLevelChange, Options.soundEffectLevel);
        Voice.Show(Options.isVoiceLevelChange, Options.voiceLevel);
    }

    static void Apply()
    {
        Sound?.AdjustBGMVolume(Options.bgmLevel);
        Sound?.AdjustSEVolume(Options.soundEffectLevel);
        Sound?.AdjustVoiceVolume();
    }

    void Bind(SliderSettingObj row, Action<bool, float> store) => row.Changed = (isOn, level) =>
    {
        // Apply reads Options, so the new values must be stored first. For the voice row, the
        // store also starts the sample, whose delay lets Apply set the volume before it plays.
        store(isOn, level);
        Apply();
        Explain(row);
    };

    /// <summary>Plays the voice sample after a short delay, when the player has stopped moving the slider.</summary>
    IEnumerator PlayVoiceSample()
    {
        yield return Wait.Seconds(SampleDelay);
        Sound?.PlayVoice(syllable, null, bStopOthers: true, bCanbebreak: true);
    }
}
