namespace Kelto.UltimateSkill;

/// <summary>The effects that timelines put on figures.</summary>
public static class Effect
{
    static readonly List<SceneObject> all = [];

    static Effect() => Loop.Restarted += all.Clear;

    /// <summary>Makes an effect that follows somebody, or that stays where she is now.</summary>
    /// <param name="environment">Whose it is if it stays.</param>
    /// <param name="isControlRandomSeed">Its particles fly the same way each time, as <paramref name="randomSeed"/> says.</param>
    public static SceneObject? Create(SceneObject effect, SceneObject? parent, SceneObject environment, int layer, Vector3 offsetPosition, bool isStay,
        int randomSeed, bool isControlRandomSeed, bool effectActive)
    {
        if (parent == null) return null;
        var copy = effect.Copy(isStay ? environment : parent);
        if (isStay) copy.Transform.Position = parent.Transform.Position + offsetPosition;
        else copy.Transform.LocalPosition = offsetPosition;
        all.Add(copy);
        // Particles take their seed when they start.
        copy.ActiveSelf = false;
        copy.SetLayer(layer);
        if (isControlRandomSeed)
            foreach (var system in copy.GetAllBelow<ParticleSystem>(withInactive: true)) system.Seed ??= randomSeed;
        copy.ActiveSelf = effectActive;
        return copy;
    }

    /// <summary>Ends all of them, with the timeline that has made them.</summary>
    public static void Destroy()
    {
        foreach (var effect in all) effect.OrNull()?.Destroy();
        all.Clear();
    }
}
