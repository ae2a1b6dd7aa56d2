using Kelto.AssetMenu;

namespace Kelto.SpaScene;

/// <summary>Seats those who rest, in their bathrobes: some on the bench, some in the water behind it.</summary>
public sealed class SpaBench : Component
{
    /// <summary>How one sits in each place; the animator knows three ways.</summary>
    static readonly int[] poses = [1, 2, 3, 1, 2];

    [Authored] public SceneObject[] seats = null!;
    [Authored] public AnimatorController sitting = null!;

    (int Unit, CharacterModel? Model, Latest Newest)[] guests = [];

    /// <summary>Those who rest and have found a seat, from the left.</summary>
    public IReadOnlyList<Sabrel> Guests { get; private set; } = [];

    /// <param name="host">Sits on the bench as long as nobody rests.</param>
    public void Seat(List<Sabrel> units, Sabrel? host)
    {
        Guests = [.. units.Take(seats.Length)];
        if (guests.Length == 0) guests = [.. seats.Select(static _ => (0, (CharacterModel?)null, new Latest()))];
        List<Sabrel?> present = units.Count > 0 ? [.. units] : [null, host];
        for (var i = 0; i < seats.Length; i++) Seat(i, present.ElementAtOrDefault(i)?.PresetID ?? 0).Forget();
    }

    async Task Seat(int seat, int unit)
    {
        if (guests[seat].Unit == unit) return;
        guests[seat].Unit = unit;
        await guests[seat].Newest.Take(Load(unit), asset =>
        {
            var model = Make(asset);
            guests[seat].Model?.CharacterGameObject.DestroyNow();
            guests[seat].Model = model;
            seats[seat].Get<InWater>()?.Enabled = model is not null;
            // Until somebody comes, one of the pool's oldest guests may sit there.
            seats[seat].Child("Keeper")?.ActiveSelf = model is null;
            if (model is null) return;
            model.Transform.SetParent(seats[seat].Transform, keepWorld: false);
            (model.Transform.LocalPosition, model.Transform.LocalAngles) = (Vector3.Zero, Vector3.Zero);
            model.Animator!.Controller = sitting;
            model.InitAnimatorKeys();
            var bather = model.CharacterGameObject.Add<Bather>();
            (bather.Pose, bather.Greeting) = (poses[seat], Bather.GreetingOf(SabrelPreset.Instance.Find(unit)!.personality));
            Sit(seat, model);
        });
    }

    /// <summary>Hidden, they have forgotten how they sat.</summary>
    protected override void OnEnabled()
    {
        foreach (var (seat, guest) in guests.Index())
            if (guest.Model is { } model) Sit(seat, model);
    }

    static void Sit(int seat, CharacterModel model) => model.Animator!.Play($"Chair{poses[seat]}", seat * 0.37f % 1);

    protected override void OnDestroyed()
    {
        foreach (var guest in guests) guest.Newest.Drop();
    }

    /// <summary>What somebody in her bathrobe is made of; null for nobody.</summary>
    public static Task<CharacterCompleteAssetMenu?> Load(int unit) => new CharacterFactory().LoadCharacterCompleteAsset(unit == 0 ? null : CharacterFactory.BathrobeOf(unit));

    /// <summary>Only for whoever is still wanted when that has been loaded: else nobody would ever take her away.</summary>
    public static CharacterModel? Make(CharacterCompleteAssetMenu? asset) => new CharacterFactory().CreateCharacterModel(asset, "Guest", isAnimatorOn: true);
}
