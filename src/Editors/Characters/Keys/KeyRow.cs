using System.Globalization;

namespace RTE.CharacterEditor;

/// <summary>Row for one keyframe in a list, with the input fields that its kind needs. Each change is written to the keyframe immediately.</summary>
public sealed class KeyRow : Component, IPointerEnter, IPointerExit
{
    /// <summary>
    /// Maximum flight time of a projectile and maximum duration of an effect, in seconds. The flight time is shorter because a battle waits for the projectile.
    /// </summary>
    const float LongestFlight = 3, LongestEffect = 30;

    AnimatorStateKey key = null!;
    Action changed = null!;

    [Authored] public Toggle toggle = null!;
    [Authored] public Text kind = null!;
    [Authored] public SceneObject tools = null!;
    [Authored] public Button copy = null!;
    [Authored] public Button paste = null!;
    [Authored] public Button remove = null!;

    [Authored] public SceneObject fileLine = null!;
    [Authored] public Text file = null!;
    [Authored] public Button open = null!;

    [Authored] public InputField time = null!;
    [Authored] public Text length = null!;

    [Authored] public SceneObject placeLine = null!;
    [Authored] public Dropdown bodyPart = null!;
    [Authored] public Dropdown follow = null!;

    /// <summary>Part of the row that contains the input field for the duration of a looping effect.</summary>
    [Authored] public SceneObject stayLine = null!;
    [Authored] public InputField stay = null!;

    [Authored] public Toggle flinch = null!;
    [Authored] public SceneObject flightLine = null!;
    [Authored] public InputField flight = null!;

    [Authored] public SceneObject weaponLine = null!;
    [Authored] public Dropdown hand = null!;
    [Authored] public Dropdown visibility = null!;
    [Authored] public InputField state = null!;

    [Authored] public Dropdown face = null!;

    /// <param name="longest">Length of the animation, in seconds. No keyframe can be later.</param>
    /// <param name="tell">Called after each change.</param>
    public void Show(KeyLane lane, AnimatorStateKey shown, float longest, Action tell)
    {
        (key, changed, kind.Value) = (shown, tell, lane.Name);
        var (effect, hit) = (key as EffectKey, key as HitKeyFrame);
        fileLine.ActiveSelf = effect is not null || key is SoundKey;
        placeLine.ActiveSelf = effect is not null;
        stayLine.ActiveSelf = effect is not null and not HitKeyFrame;
        flinch.Object.ActiveSelf = hit is not null;
        flightLine.ActiveSelf = hit?.bullet is not null;
        weaponLine.ActiveSelf = key is WeaponKey;
        face.Object.ActiveSelf = key is FaceKey;
        Refresh();

        open.Clicked = () => ChooseFile().Forget();
        time.Ended = text => Write(() => key.time = Read(text, "時刻", key.time, longest));
        bodyPart.Changed = part => Write(() => Place(part));
        follow.Changed = way => Write(() => effect!.followType = (EffectFollowType)way);
        stay.Ended = text => Write(() => effect!.lifeTime = Read(text, "停留", effect.lifeTime, LongestEffect));
        flinch.Changed = isOn => Write(() => hit!.playHurtAnimation = isOn);
        flight.Ended = text => Write(() => hit!.bullet!.duration = Read(text, "飛行", hit.bullet.duration, LongestFlight));
        hand.Changed = side => Write(() => ((WeaponKey)key).bodyParts = side == 0 ? BodyParts.LeftWeapon : BodyParts.RightWeapon);
        visibility.Changed = seen => Write(() => ((WeaponKey)key).visibility = (WeaponVisibility)seen);
        state.Ended = text => Write(() => ((WeaponKey)key).stateName = text);
        face.Changed = which => Write(() => ((FaceKey)key).faceExpression = (FaceExpressionBattle)which);
    }

    public void Mark(bool isChosen)
    {
        toggle.SetQuietly(isChosen);
        tools.ActiveSelf = isChosen;
    }

    public void Refresh()
    {
        time.SetQuietly(Say(key.time));
        length.Value = KeyFile.LengthOf(key) is > 0 and var seconds ? $"長 {Say(MathF.Round(seconds, 2))} 秒" : "";
        file.Value = KeyFile.NameOf(key) ?? (key is HitKeyFrame ? "跟著武器" : "請選擇檔案");
        if (key is EffectKey effect)
        {
            bodyPart.SetQuietly((int)(effect is HitKeyFrame { bullet: { } bullet } ? bullet.bodyParts : effect.bodyParts));
            follow.SetQuietly((int)effect.followType);
            stay.SetQuietly(Say(effect.lifeTime));
        }
        if (key is HitKeyFrame hit)
        {
            flinch.SetQuietly(hit.playHurtAnimation);
            flight.SetQuietly(Say(hit.bullet?.duration ?? 0));
        }
        if (key is WeaponKey weapon)
        {
            hand.SetQuietly(weapon.bodyParts == BodyParts.LeftWeapon ? 0 : 1);
            visibility.SetQuietly((int)weapon.visibility);
            state.SetQuietly(weapon.stateName);
        }
        if (key is FaceKey { faceExpression: var expression }) face.SetQuietly((int)expression);
    }

    public void OnPointerEnter(PointerEvent pointer) => tools.ActiveSelf = true;

    public void OnPointerExit(PointerEvent pointer) => tools.ActiveSelf = toggle.IsOn;

    protected override void OnCreated()
    {
        bodyPart.Options = Tools.GetDescriptionAttributes<BodyParts>();
        face.Options = Enum.GetNames<FaceExpressionBattle>();
    }

    /// <summary>Sets the body part from which a projectile starts, or at which an effect appears.</summary>
    void Place(int part)
    {
        if (key is HitKeyFrame { bullet: { } bullet }) bullet.bodyParts = (BodyParts)part;
        else ((EffectKey)key).bodyParts = (BodyParts)part;
    }

    /// <summary>
    /// Returns the typed number. Returns the old value if the text is not valid, or if the author has not changed the rounded number in the field.
    /// </summary>
    static float Read(string text, string label, float before, float longest) => text == Say(before) ? before : TypedNumber.Read(text, label, 0, longest) ?? before;

    static string Say(float value) => value.ToString("0.###", CultureInfo.InvariantCulture);

    void Write(Action change)
    {
        change();
        Refresh();
        changed();
    }

    async Task ChooseFile()
    {
        if (await KeyFile.Choose(key) && !IsDestroyed) Write(static () => { });
    }
}
