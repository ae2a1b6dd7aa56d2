namespace Kelto.BattleScene;

/// <summary>
/// Short animation across the screen when units complete a formation: shows the portraits of its members one after the other, and then its name.
/// </summary>
public sealed class FormationCutIn : Component
{
    const float BandSeconds = 0.2f, StepSeconds = 0.22f, DelayPerPortrait = 0.06f, LandSeconds = 0.2f, FadeSeconds = 0.3f, InitialPlateScale = 1.6f;

    [Authored] public RectTransform band = null!;
    [Authored] public FormationPortrait portrait = null!;
    [Authored] public FormationPlate plate = null!;

    Rows<FormationPortrait>? members;

    /// <summary>Loads the portraits of the members, and then shows the animation that announces the formation.</summary>
    /// <param name="seconds">Time for which the animation is visible, in seconds.</param>
    public async Task Play(Formation formation, float seconds)
    {
        var portraits = await Task.WhenAll(formation.Members.Select(static unit
            => AddressableTools.LoadAssetSpriteAsync(unit.FormationPicture)));
        if (IsDestroyed) return;
        Object.ActiveSelf = true;
        var group = Object.GetOrAdd<Group>();
        Tweens.Stop(group);
        group.Alpha = 1;
        band.LocalScale = new Vector3(1, 0, 1);
        band.ScaleTo(1, BandSeconds).With(Ease.OutCubic);

        members ??= new Rows<FormationPortrait>(portrait);
        members.Clear();
        var after = BandSeconds / 2;
        foreach (var (unit, picture) in formation.Members.Zip(portraits))
        {
            var row = members.Add();
            row.Show(unit, picture);
            ShowPortrait(row.Object.Child("Card")!, after);
            after += DelayPerPortrait;
        }
        plate.Show(formation.Type, static row => row.cutIn);
        plate.Rect.LocalScale = Vector3.Zero;
        Tweens.Value(InitialPlateScale, 1, LandSeconds, size => plate.Rect.LocalScale = new Vector3(size)).With(Ease.OutBack).After(after + StepSeconds / 2).For(plate);
        group.FadeTo(0, FadeSeconds).After(seconds - FadeSeconds).Then(() => Object.ActiveSelf = false);
    }

    static void ShowPortrait(SceneObject card, float after)
    {
        var (rect, group) = (card.Rect, card.GetOrAdd<Group>());
        rect.AnchoredPosition = new Vector2(0, -80);
        group.Alpha = 0;
        rect.SlideTo(Vector2.Zero, StepSeconds).With(Ease.OutBack).After(after);
        group.FadeTo(1, StepSeconds / 2).After(after);
    }
}
