using Kelto.AssetMenu;
using static Kelto.Pharagraphs;

namespace Kelto;

public sealed partial class TalkUI
{
    const float m_ShakeTime = 0.5f, BackgroundSeconds = 1, SlideSeconds = 1, ActorSeconds = 0.7f;
    const int m_ShakeRange = 20, FirstOrder = 2;

    /// <summary>How large somebody is who speaks, and who stands at the back of a group.</summary>
    const float NearSize = 1.18f, FarSize = 0.84f;

    /// <summary>The part of the way to the speaker that the others have come, and she to the middle.</summary>
    const float Together = 0.12f;

    /// <summary>The sliding picture waits beyond the edge of the screen.</summary>
    const float SlideWait = 1024, SlideHeight = 175;

    const string Nothing = "None";

    static readonly Dictionary<ScreenEffect, (Color Color, float Alpha, float Seconds)> screenEffects = new()
    {
        [ScreenEffect.Dark] = (Color.Black, 1, 1), [ScreenEffect.Gray] = (Color.Black, 0.5f, 1), [ScreenEffect.Yellow] = (new Color(0.56f, 0.498f, 0.215f), 0.3f, 1),
        [ScreenEffect.White] = (Color.White, 1, 1), [ScreenEffect.Flash] = (Color.White, 1, 0.25f),
    };

    /// <summary>All that stands behind the words; jolts shake it.</summary>
    [Authored] public SceneObject stage = null!;

    /// <summary>Hides what is behind the story while places come and go.</summary>
    [Authored] public Image ground = null!;

    [Authored] public Image backgroundImg = null!;
    [Authored] public Image loadBackgroundImg = null!;

    /// <summary>Where places are shown that are more than a picture: templates of the same name.</summary>
    [Authored] public SceneObject scenery = null!;

    [Authored] public SceneObject slidePicture = null!;
    [Authored] public Vector3 SlidePictureSize = new(760, 570, 0);

    /// <summary>Lies over those who do not speak.</summary>
    [Authored] public Color darken = new(0.5f, 0.5f, 0.5f);

    [Authored] public Color normalColor = Color.White;

    /// <summary>The first is that of all places that aren't named.</summary>
    [Authored] public List<PlaceLight> lights = [];

    [Authored] public SceneObject screenEffectObj = null!;
    [Authored] public Image screenEffectImg = null!;
    [Authored] public AudioSource m_audioSource = null!;

    readonly string[] curParagraphsActorCGs = ["", "", "", "", ""];
    readonly HashSet<int> hasSetActorCGIndexs = [];
    readonly Latest backgrounds = new(), slides = new(), music = new(), voices = new();
    string lastBackground = "", lastBgmName = "";
    bool m_showUI = true;

    /// <summary>Who speaks now, and who has come forward to speak last.</summary>
    ActorPositionProperty? speaker, foremost;

    /// <summary>Who speaks from a painting.</summary>
    FullBodyPicture? painted;

    ActorPositionProperty[] Positions => actorManager.m_positionProperties;

    /// <summary>A new place appears over the one before.</summary>
    public async Task UpdateBackground()
    {
        var name = m_nowParagraph!.background;
        if (name == "" || name == lastBackground) return;
        lastBackground = name;
        (lights.Find(light => light.IsOf(name)) ?? lights[0]).Shine();
        ground.FadeTo(name == Nothing ? 0 : 1, BackgroundSeconds);
        if (name == Nothing)
        {
            SetImageEmpty(backgroundImg);
            SetImageEmpty(loadBackgroundImg);
            ShowScenery(null);
            return;
        }
        await backgrounds.Take(LoadPlace(name), place =>
        {
            if (place.Picture != null)
            {
                loadBackgroundImg.Sprite = place.Picture;
                BackgroundFadeIn(loadBackgroundImg, BackgroundSeconds);
            }
            ShowScenery(place.Template);
        });
    }

    public void BackgroundFadeIn(Image i_image, float i_duration)
    {
        i_image.Color = Color.Clear;
        i_image.ColorTo(Color.White, i_duration).Then(() => (backgroundImg.Sprite, backgroundImg.Color) = (i_image.Sprite, Color.White));
    }

    public void SetImageEmpty(Image i_image)
    {
        Tweens.Stop(i_image);
        (i_image.Sprite, i_image.Color) = (null, Color.Clear);
    }

    public async Task UpdateSlideImage()
    {
        if (m_nowParagraph!.slidePicture is not { Length: > 0 } name) return;
        await slides.Take(AddressableTools.LoadAssetSpriteAsync(name, ReleaseMode.TalkPlot), picture =>
        {
            if (slidePicture.Get<Image>() is { } image) image.Sprite = picture;
            slidePicture.ActiveSelf = true;
            slidePicture.Transform.MoveXTo(0, SlideSeconds).With(Ease.OutCubic);
        });
    }

    /// <summary>Puts somebody on a place.</summary>
    public async Task ChangeCG(string i_cgName, int i_index, int i_order)
    {
        if (i_cgName == "") return;
        var (own, position) = (telling, Positions[i_index]);
        if (await LoadLayout(i_cgName) is { } layout)
        {
            if (own != telling) return;
            await actorManager.SetupCG(i_cgName, layout, i_index, i_order);
            position.SetOffsetScale(layout.talkSceneOffset, layout.talkSceneImageScale);
        }
        else
        {
            await position.SetImage(i_cgName, ReleaseMode.TalkPlot);
            ResetActorCGTransform(i_index);
        }
        if (own == telling) hasSetActorCGIndexs.Add(i_index);
    }

    public void ResetActorCGTransform(int i_index) => Positions[i_index].ResetOffsetScaleToOriginal();

    public void DarkAllCG()
    {
        foreach (var position in Positions.Where(static position => position.Object.ActiveSelf)) position.SetColor(darken, null);
    }

    public void InitScreenEffect()
    {
        var node = m_nowParagraph!;
        if (node.screenShake) StartShaking();
        screenEffectObj.ActiveSelf = node.screenEffect != ScreenEffect.Null;
        if (!screenEffects.TryGetValue(node.screenEffect, out var effect)) return;
        Tweens.Stop(screenEffectImg);
        screenEffectImg.Color = effect.Color with { A = 0 };
        var fade = screenEffectImg.FadeTo(effect.Alpha, effect.Seconds);
        if (node.screenEffect == ScreenEffect.Flash) fade.Repeat(2, backAndForth: true);
    }

    public void StartShaking()
    {
        ResetShaking();
        stage.Transform.Shake(m_ShakeTime, new Vector3(0, m_ShakeRange, 0), askew: 0, fades: false).Then(ResetShaking);
    }

    public void InitCGAct()
    {
        var node = m_nowParagraph!;
        (CG_act Act, float Time)[] acts =
        [
            (node.A_CG_Act, node.A_Act_Time), (node.B_CG_Act, node.B_Act_Time), (node.C_CG_Act, node.C_Act_Time), (node.D_CG_Act, node.D_Act_Time), (node.E_CG_Act, node.E_Act_Time),
        ];
        foreach (var (position, (act, time)) in Positions.Zip(acts))
            switch (act)
            {
                case CG_act.Shake: CGActTool.SlowShake(position.Object, time); break;
                case CG_act.QuickShake: CGActTool.QuickShake(position.Object, time); break;
                case CG_act.Move: CGActTool.Move(position.Object, time); break;
                case CG_act.ReturnMove: CGActTool.MoveBack(position.Object, time); break;
                case CG_act.Sink: CGActTool.Sink(position.Object, time); break;
            }
    }

    /// <summary>Clears the picture of all words and buttons; the next tap brings them back.</summary>
    public void SetUIDisplay(bool i_show)
    {
        m_showUI = i_show;
        ShowTools(i_show);
        contentBoxClass.Object.ActiveSelf = i_show;
        actorNameField.ActiveSelf = i_show && m_actorNameText.Value != "";
        if (!i_show)
        {
            StopAutoDelay();
            SetFullScreenButtonInteractable(true);
            SetFullScreenButton(() => SetUIDisplay(true));
            return;
        }
        SetFullScreenButton(CheckNextContent);
        SetFullScreenButtonInteractable(!autoPlay);
        // What was still being typed, or came meanwhile, is told from its beginning.
        var text = talkContentPreset?.Content ?? "";
        if (!isLoading && text != "" && (contentBoxClass.m_isPlaying || contentBoxClass.contentText.Value != text)) contentBoxClass.PlayParagraphs(text, WaitAfterText);
        else if (autoPlay) DelayBeforePlay(false);
    }

    /// <summary>Clears everything, between two stories.</summary>
    public void ResetUI()
    {
        foreach (var coming in (Latest[])[backgrounds, slides, music, voices]) coming.Drop();
        endFunction = null;
        talkContentPreset = null;
        isLoading = false;
        m_showUI = contentBoxClass.Object.ActiveSelf = true;
        SetFullScreenButton(CheckNextContent);
        StopAutoDelay();
        CGActTool.StopAll();
        ResetShaking();
        foreach (var position in Positions) position.Clear();
        m_audioSource.Stop();
        (speaker, foremost, painted) = (null, null, null);
        m_log.Release();
        m_log.Hide();
        contentBoxClass.ResetUI();
        ShowTools(false);
        titleUI.ActiveSelf = screenEffectObj.ActiveSelf = false;
        SetActorNameText("");
        ResetSlidePicture();
        Tweens.Stop(ground);
        ground.Alpha = 0;
        SetImageEmpty(backgroundImg);
        SetImageEmpty(loadBackgroundImg);
        ShowScenery(null);
    }

    protected override void OnUpdate()
    {
        if (!isTalking) return;
        foreach (var position in Positions) position.Speak(contentBoxClass.m_isPlaying && position == speaker);
        painted.OrNull()?.Face?.Speak(contentBoxClass.m_isPlaying);
    }

    async Task SetStage()
    {
        var own = telling;
        hasSetActorCGIndexs.Clear();
        CGActTool.StopAll();
        List<Task> loads = [UpdateBackground(), UpdateSlideImage()];
        foreach (var (i, position) in Positions.Index())
        {
            var name = curParagraphsActorCGs[i];
            var stays = position.Object.ActiveSelf && position.Has(name);
            if (stays) position.ResetOffsetScale();
            loads.Add(ChangeCG(name, i, i + FirstOrder));
            position.Object.ActiveSelf = stays;
        }
        await Task.WhenAll(loads);
        if (own != telling || !isTalking) return;

        foreach (var (i, position) in Positions.Index())
        {
            position.Object.ActiveSelf = hasSetActorCGIndexs.Contains(i);
            if (!position.Object.ActiveSelf || position.lastCgName == curParagraphsActorCGs[i]) continue;
            position.FadeIn(ActorSeconds);
            position.lastCgName = curParagraphsActorCGs[i];
        }
        LightSpeaker();
        InitScreenEffect();
        await PlayMusic();
        await PlayVoice();
    }

    /// <summary>One stands in the light and before the others, who look at her.</summary>
    void LightSpeaker()
    {
        var places = curTeamActorPreset is null ? m_nowParagraph!.actor : $"{(char)('A' + curActorIndex)}";
        var shown = Positions.Where(static position => position.Object.ActiveSelf).ToList();
        speaker = shown.Find(position => places.Any(place => position.Object.Name == $"Actor_{place}_CG"));
        painted.OrNull()?.Face?.Speak(false);
        painted = speaker is null ? scenery.GetAllBelow<FullBodyPicture>().LastOrDefault(person => person.Who.Replace("_full", "_icon") == talkContentPreset!.actorCg) : null;
        if (speaker is not null || !shown.Contains(foremost!)) foremost = speaker;
        Gather(shown);
        if (speaker is null) return;
        foreach (var position in shown.Where(position => position != speaker)) position.Look(toRight: PlaceOf(position) < PlaceOf(speaker));
        // The one in the middle still looks at whoever spoke last.
        if (PlaceOf(speaker) != 0 || shown.Count == 1) speaker.Look(toRight: PlaceOf(speaker) < 0);
    }

    /// <summary>They stand in a half circle, open to the viewer, and draw a little together round whoever spoke last.</summary>
    void Gather(List<ActorPositionProperty> shown)
    {
        var widest = shown.Select(static position => MathF.Abs(PlaceOf(position))).DefaultIfEmpty().Max();
        var order = FirstOrder;
        foreach (var position in shown.OrderBy(position => position == foremost).ThenBy(static position => MathF.Abs(PlaceOf(position))))
        {
            var place = PlaceOf(position);
            var size = widest > 0 ? float.Lerp(FarSize, 1, MathF.Abs(place) / widest) : 1;
            if (position == foremost) position.Stand(NearSize, -place * Together);
            else position.Stand(size, foremost is null ? 0 : (PlaceOf(foremost) - place) * Together);
            position.SetColor(position == speaker ? normalColor : darken, null);
            position.SetOrder(order++);
        }
    }

    /// <summary>The end of the stage where fewer stand: there is the name of whoever is heard from elsewhere, so that nobody else seems to be called so.</summary>
    float FreeEnd()
    {
        var shown = Positions.Where(static position => position.Object.ActiveSelf).Select(PlaceOf).ToList();
        return shown.Count > 0 && shown.Min() + shown.Max() < 0 ? NameReach : -NameReach;
    }

    static float PlaceOf(ActorPositionProperty position) => position.Transform.LocalPosition.X;

    /// <summary>A place is a picture, or a template where there is more to see.</summary>
    static async Task<(Sprite? Picture, SceneObject? Template)> LoadPlace(string name)
    {
        var picture = Assets.Has<Sprite>(name) ? await AddressableTools.LoadAssetSpriteAsync(name, ReleaseMode.TalkPlot) : null;
        var template = Assets.Has<SceneObject>(name + ".prefab") ? await AddressableTools.LoadAssetAsync<SceneObject>(name + ".prefab", ReleaseMode.TalkPlot) : null;
        return (picture, template);
    }

    static async Task<FullBodyCGAssetMenu?> LoadLayout(string name)
        => Assets.Has<FullBodyCGAssetMenu>(name + ".asset") ? await AddressableTools.LoadAssetAsync<FullBodyCGAssetMenu>(name + ".asset", ReleaseMode.TalkPlot) : null;

    /// <summary>Fetches the places and the people with whom the story may go on, while this line is read.</summary>
    void PrepareNext()
    {
        foreach (var next in m_nowParagraph!.childNodeIndex.Select(index => plotAssetMenu!.plotParagraphs[index]))
        {
            LoadPlace(next.background).Forget();
            for (var i = 0; i < Positions.Length; i++) Fetch(PlotTools.GetCgName(next, i)).Forget();
        }

        static async Task Fetch(string name)
        {
            if (name != "" && await LoadLayout(name) is { type: CharacterCGType.Spine } layout) await SpineTools.GetSpinePrefab(layout.name);
        }
    }

    async Task PlayMusic()
    {
        var name = m_nowParagraph!.BGM;
        if (name == "" || name == lastBgmName) return;
        lastBgmName = name;
        await music.Take(AddressableTools.LoadAssetAsync<AudioClip>(name, ReleaseMode.TalkPlot), static clip => AudioController.Instance?.PlayBGM(clip));
    }

    async Task PlayVoice()
    {
        if (m_nowParagraph?.voice is not { Length: > 0 } name) return;
        await voices.Take(AddressableTools.LoadAssetAsync<AudioClip>(name, ReleaseMode.TalkPlot), voice =>
        {
            AudioController.Instance?.AdjustVoiceVolume();
            m_audioSource.Clip = voice;
            m_audioSource.Play();
        });
    }

    void ShowScenery(SceneObject? template)
    {
        foreach (var before in scenery.Transform.Children) before.Object.GetOrAdd<Group>().FadeTo(0, isTalking ? BackgroundSeconds : 0).Then(before.Object.Destroy);
        if (template == null) return;
        var group = template.Copy(scenery).GetOrAdd<Group>();
        group.Alpha = 0;
        group.FadeTo(1, BackgroundSeconds);
    }

    void ResetSlidePicture()
    {
        Tweens.Stop(slidePicture.Transform);
        slidePicture.Transform.LocalPosition = slidePicture.Transform.LocalPosition with { X = SlideWait + SlidePictureSize.X / 2, Y = SlideHeight };
        slidePicture.ActiveSelf = false;
    }

    void ResetShaking()
    {
        Tweens.Stop(stage.Transform);
        stage.Transform.LocalPosition = stage.Transform.LocalPosition with { Y = 0 };
    }
}
