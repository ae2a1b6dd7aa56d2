using Kelto.AssetMenu;

namespace Kelto.SpaScene;

/// <summary>Shows the resting units in their bathrobes, on the bench and in the water behind it.</summary>
public sealed class SpaBench : Component
{
    /// <summary>Sitting pose for each seat: a value of the animator parameter "Chair", from 1 to 3.</summary>
    static readonly int[] poses = [1, 2, 3, 1, 2];

    [Authored] public SceneObject[] seats = null!;
    [Authored] public AnimatorController sitting = null!;

    (int Unit, CharacterModel? Model, LatestLoad Newest)[] guests = [];

    /// <summary>Resting units that have a seat, from left to right.</summary>
    public IReadOnlyList<Sabrel> Guests { get; private set; } = [];

    /// <summary>Assigns the units to the seats, from left to right, and loads their models. Units without a free seat are not shown.</summary>
    /// <param name="host">Unit that sits on the bench if no unit is resting; null for nobody.</param>
    public void Seat(List<Sabrel> units, Sabrel? host)
    {
        Guests = [.. units.Take(seats.Length)];
        if (guests.Length == 0) guests = [.. seats.Select(static _ => (0, (CharacterModel?)null, new LatestLoad()))];
        List<Sabrel?> present = units.Count > 0 ? [.. units] : [null, host];
        for (var i = 0; i < seats.Length; i++) Seat(i, present.ElementAtOrDefault(i)?.PresetID ?? 0).Forget();
    }

    async Task Seat(int seat, int unit)
    {
        if (guests[seat].Unit == unit) return;
        guests[seat].Unit = unit;
        await guests[seat].Newest.Run(Load(unit), asset =>
        {
            var model = CreateModel(asset);
            guests[seat].Model?.CharacterGameObject.DestroyNow();
            guests[seat].Model = model;
            seats[seat].Get<WaterContact>()?.Enabled = model is not null;
            // If no unit sits on this seat, show the animal that belongs to the seat. Not every seat has one.
            seats[seat].Child("Keeper")?.ActiveSelf = model is null;
            if (model is null) return;
            model.Transform.SetParent(seats[seat].Transform, keepWorld: false);
            (model.Transform.LocalPosition, model.Transform.LocalAngles) = (Vector3.Zero, Vector3.Zero);
            model.Animator!.Controller = sitting;
            model.InitAnimatorKeys();
            var bather = model.CharacterGameObject.Add<SpaGuest>();
            (bather.Pose, bather.Greeting) = (poses[seat], SpaGuest.GetGreeting(SabrelPreset.Instance.Find(unit)!.personality));
            Sit(seat, model);
        });
    }

    /// <summary>The animators lose their states when the bench is hidden, so each unit must sit down again.</summary>
    protected override void OnEnabled()
    {
        foreach (var (seat, guest) in guests.Index())
            if (guest.Model is { } model) Sit(seat, model);
    }

    static void Sit(int seat, CharacterModel model) => model.Animator!.Play($"Chair{poses[seat]}", seat * 0.37f % 1);

    protected override void OnDestroyed()
    {
        foreach (var guest in guests) guest.Newest.Cancel();
    }

    /// <summary>Loads the assets of a unit in its bathrobe. Returns null if the ID is 0 or the assets cannot be loaded.</summary>
    public static Task<CharacterCompleteAssetMenu?> Load(int unit) => new CharacterFactory().LoadCharacterCompleteAsset(unit == 0 ? null : CharacterFactory.GetBathrobeAsset(unit));

    /// <summary>Creates the model. Call this only if the unit still needs the seat after the load, because nothing else removes the model.</summary>
    public static CharacterModel? CreateModel(CharacterCompleteAssetMenu? asset) => new CharacterFactory().CreateCharacterModel(asset, "Guest", isAnimatorOn: true);
}
