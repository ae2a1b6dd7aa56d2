namespace Kelto.BattleScene;

/// <summary>A thrown weapon that rotates while it flies. It leaves a bright trail, which stays visible for a moment after the arrival.</summary>
public sealed class Missile : Component
{
    const float DegreesPerSecond = 1100;

    /// <summary>Scale of a thrown weapon, as a factor. The weapon is larger than in the unit's hand, so that the player can see it from a distance.</summary>
    const float WeaponScale = 2.2f;

    [Authored] SceneObject thing = null!;
    [Authored] TrailRenderer trail = null!;

    public Color Color
    {
        set
        {
            trail.Color = value;
            foreach (var system in GetAllBelow<ParticleSystem>()) system.StartColor = value;
        }
    }

    /// <summary>Uses a copy of the unit's weapon as the projectile. The copy rotates around its middle.</summary>
    public void SetWeapon(SceneObject weapon)
    {
        var copy = weapon.Copy(thing).Transform;
        var middle = weapon.GetBelow<ModelRenderer>()?.Mesh is { Bounds: var shape } ? (shape.Min + shape.Max) / 2 : Vector3.Zero;
        (copy.LocalPosition, copy.LocalRotation, copy.LocalScale) = (middle * -WeaponScale, Quaternion.Identity, new Vector3(WeaponScale));
    }

    public void EndFlight()
    {
        (thing.ActiveSelf, trail.IsEmitting) = (false, false);
        Tools.SetObjectLifeTime(Object, trail.Lifetime);
    }

    protected override void OnEnabled() => (thing.ActiveSelf, trail.IsEmitting) = (true, true);

    protected override void OnUpdate() => thing.Transform.LocalAngles += new Vector3(DegreesPerSecond * Clock.Delta, 0, 0);
}
