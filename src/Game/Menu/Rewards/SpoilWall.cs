using System.Collections;

namespace Kelto;

/// <summary>
/// Garden wall that shows each reward in a window. Windows with common rewards open at once, those with rare rewards after a longer animation. A tap opens all
/// remaining windows.
/// </summary>
public sealed class SpoilWall : Component
{
    const int Columns = 5, MaxRows = 3, FewRewards = 4, MaxWithSecretary = 3;
    const int Rare = 4, Rarest = 5;
    const float FallSeconds = 0.25f, SecondsUntilLights = 0.45f, SecondsBetweenColumns = 0.1f, ClosedSeconds = 0.15f;
    const float FastOpenSeconds = 0.15f, IgnoreTapsSeconds = 0.35f;
    const float ColumnWidth = 240, RowHeight = 230, ScaleForManyRewards = 0.94f, ScaleInTwoRows = 1.16f, ScaleForFewRewards = 1.45f, OffsetBesideSecretary = 200;

    const float ScreenHeight = 1080;

    /// <summary>
    /// Layouts for one, two, and three or more rows of rewards, in UI units: height of the wall, distance from the top of the screen to the wall, and distance
    /// from the top of the wall to the centre of the first row.
    /// </summary>
    static readonly (float Height, float Top, float FirstRow)[] layouts = [(516, 330, 204), (704, 236, 174), (783, 176, 130)];

    [Authored] public RectTransform wall = null!, board = null!;
    [Authored] public ScrollView scroll = null!;
    [Authored] public Image night = null!, cat = null!;
    [Authored] public Sprite alertCat = null!;

    /// <summary>Full-body picture of the player's secretary. It is shown beside the rewards if there are three or fewer.</summary>
    [Authored] public FullBodyPicture secretary = null!;

    /// <summary>Parents of the windows that stay bright while the screen is dark, of all other windows, and of the lights behind the windows.</summary>
    [Authored] public SceneObject brightWindows = null!, windows = null!, lights = null!;
    [Authored] public RectTransform[] lanterns = null!;
    [Authored] public SpoilWindow spoilTemplate = null!;
    [Authored] public Text sign = null!;
    [Authored] public Group hint = null!;
    [Authored] public AudioClip fallSound = null!, lightSound = null!, openSound = null!, rareSound = null!, rarestSound = null!;

    readonly List<SpoilWindow> all = [];
    bool isTapped;

    public void Tap() => isTapped = true;

    /// <summary>Opens all windows. The routine ends when the player taps after that.</summary>
    public IEnumerator Reveal(List<SpoilData> rewards, SpoilUI.SpoilGetType type)
    {
        Build(rewards);
        sign.Value = type == SpoilUI.SpoilGetType.Drop ? "收穫" : "獲得道具";
        board.Width = sign.PreferredWidth + 150;
        AudioController.Instance?.PlaySE(fallSound);
        if (rewards.Count <= MaxWithSecretary) ShowSecretary().Forget();
        var position = wall.AnchoredPosition;
        wall.AnchoredPosition += new Vector2(0, wall.Height - position.Y);
        wall.SlideTo(position, FallSeconds).With(Ease.OutCubic);
        yield return Wait.Seconds(SecondsUntilLights);

        isTapped = false;
        var opening = this.StartRoutine(OpenAll());
        yield return Wait.Until(() => isTapped || !opening.IsRunning);
        opening.Stop();
        Brighten();
        secretary.Mood = "joy";
        foreach (var window in all) window.Open(FastOpenSeconds);
        hint.Object.ActiveSelf = true;
        hint.Alpha = 1;
        hint.FadeTo(0.5f, 0.8f).With(Ease.InOutSine).Repeat(backAndForth: true);

        // Ignore taps for a moment, so that a double tap does not close rewards that the player has not seen yet.
        if (isTapped) yield return Wait.Seconds(IgnoreTapsSeconds);
        isTapped = false;
        yield return Wait.Until(() => isTapped);
    }

    protected override void OnCreated()
    {
        foreach (var lantern in lanterns)
        {
            lantern.LocalAngles = new Vector3(0, 0, -2);
            lantern.TurnTo(Angles.AroundAxis(Vector3.UnitZ, 2), 2).With(Ease.InOutSine).Repeat(backAndForth: true);
        }
    }

    async Task ShowSecretary()
    {
        await secretary.Show(SystemTools.GetSecretaryCg());
        if (IsDestroyed) return;
        secretary.Object.ActiveSelf = true;
        // Hide the first lantern, because the picture of the secretary would cover it.
        lanterns[0].Object.ActiveSelf = false;
    }

    void Build(List<SpoilData> rewards)
    {
        var middle = rewards.Count <= MaxWithSecretary ? OffsetBesideSecretary : 0;
        foreach (var part in (RectTransform[])[board, hint.Object.Rect]) part.AnchoredPosition += new Vector2(middle, 0);
        var rows = (rewards.Count + Columns - 1) / Columns;
        var (height, top, firstRow) = layouts[Math.Clamp(rows, 1, MaxRows) - 1];
        var size = rewards.Count <= FewRewards ? ScaleForFewRewards : rows < MaxRows ? ScaleInTwoRows : ScaleForManyRewards;
        (wall.Height, wall.AnchoredPosition) = (height, new Vector2(0, -top - MathF.Max(0, Object.Rect.Height - ScreenHeight) / 2));
        scroll.Content.Height = firstRow + (rows - 0.4f) * RowHeight * size;
        scroll.Position = Vector2.One;
        foreach (var (i, reward) in rewards.Index())
        {
            var inRow = Math.Min(Columns, rewards.Count - i / Columns * Columns);
            var window = spoilTemplate.Object.Copy(windows).Get<SpoilWindow>()!;
            window.Name = $"{i + 1}";
            window.Object.Rect.AnchoredPosition = new Vector2(middle + (i % Columns - (inRow - 1) / 2f) * ColumnWidth * size, -firstRow - i / Columns * RowHeight * size);
            window.Transform.LocalScale = new Vector3(size);
            window.light.Transform.SetParent(lights.Transform);
            window.Show(reward);
            all.Add(window);
        }
    }

    IEnumerator OpenAll()
    {
        for (var column = 0; column < Columns; column++)
        {
            if (column < all.Count) this.StartRoutine(Open([.. all.Where((_, i) => i % Columns == column)]));
            yield return Wait.Seconds(SecondsBetweenColumns);
        }
        yield return Wait.Seconds(ClosedSeconds);
        if (all.TrueForAll(static window => window.IsOpen)) yield break;

        // Short pause before the rare rewards.
        yield return Wait.Seconds(0.2f);
        var rare = all.FindAll(static window => window.Rarity == Rare);
        if (rare.Count > 0)
        {
            yield return OpenRareWindows(rare, rareSound, 0.32f, darkness: 0.22f, growth: 1, burst: 580);
            yield return Wait.Seconds(0.38f);
        }
        foreach (var (i, window) in all.FindAll(static window => window.Rarity == Rarest).Index())
        {
            cat.Sprite = alertCat;
            yield return i == 0
                ? OpenRareWindows([window], rarestSound, 0.88f, darkness: 0.55f, growth: 1.14f, burst: 1000)
                : OpenRareWindows([window], rareSound, 0.32f, darkness: 0.55f, growth: 1.08f, burst: 700);
            yield return Wait.Seconds(i == 0 ? 0.5f : 0.18f);
        }
    }

    IEnumerator Open(List<SpoilWindow> column)
    {
        AudioController.Instance?.PlaySE(lightSound);
        foreach (var window in column) window.LightUp();
        yield return Wait.Seconds(ClosedSeconds);
        var common = column.FindAll(static window => window.Rarity < Rare);
        if (common.Count > 0 && !all.Exists(static window => window.IsOpen)) AudioController.Instance?.PlaySE(openSound);
        foreach (var window in common) window.Open();
    }

    /// <summary>Darkens the screen except for these windows, then opens them.</summary>
    /// <param name="seconds">Time until the windows open.</param>
    /// <param name="darkness">Opacity of the dark layer, from 0 to 1.</param>
    /// <param name="growth">Scale of the windows just before they open.</param>
    /// <param name="burst">Size of the flash behind each window, in UI units.</param>
    IEnumerator OpenRareWindows(List<SpoilWindow> rareWindows, AudioClip sound, float seconds, float darkness, float growth, float burst)
    {
        AudioController.Instance?.PlaySE(sound);
        ScrollTo(rareWindows[0]);
        foreach (var window in rareWindows)
        {
            window.Transform.SetParent(brightWindows.Transform);
            window.AnimateClosed(seconds, growth);
        }
        night.FadeTo(darkness, seconds / 2);
        yield return Wait.Seconds(seconds);
        foreach (var window in rareWindows) window.BurstOpen(burst);
        Brighten();
    }

    void Brighten()
    {
        foreach (var window in all) window.Transform.SetParent(windows.Transform);
        night.FadeTo(0, 0.1f);
    }

    void ScrollTo(SpoilWindow window)
    {
        var hiddenHeight = scroll.Content.Height - ((RectTransform)scroll.Content.Parent!).Height;
        if (hiddenHeight <= 0) return;
        var below = -window.Object.Rect.AnchoredPosition.Y - layouts[^1].FirstRow;
        scroll.Position = new Vector2(1, 1 - Math.Clamp((below - RowHeight * ScaleForManyRewards) / hiddenHeight, 0, 1));
    }
}
