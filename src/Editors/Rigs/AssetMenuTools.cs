/*
 * Moves swing, animator and route values between a RigAssetMenu and a model, with one group of
 * methods writing to the model and another reading from it. InsertParameter and ExtractParameter
 * are the entry points that run the single steps in a working order. Bones are linked by name
 * alone, and FindBone chooses where the search starts from the type of the record, so record and
 * model must be of the same kind. The order differs by direction: insertion needs colliders before
 * chains, while extraction needs chains before colliders, because the collider list is built from
 * the names that the chains hold.
 */
namespace Kelto.Editors.Rigs;

/// <summary>
/// Copies values between a data asset and a model: parts that swing (such as hair), animator and, for units, the route to the target.
/// The Insert methods add components, so they must be called only once for each model.
/// </summary>
public static class AssetMenuTools
{
    public static void InsertParameter(RigAssetMenu record, SceneObject model)
    {
        // Add the colliders first, because the swinging parts, such as hair, refer to them.
        InsertDynamicBoneColliderParameter(record, model);
        InsertDynamicBoneParameter(record, model);
        InsertAnimatorController(record, model);
        // Records outside CharacterBaseAssetMenu, such as DormCharacterAssetMenu, get no route
        // component.
        if (record is CharacterBaseAssetMenu character) InsertRouteParameter(character, model);
    }

    /// <summary>Copies the values of a model to a data asset. For a unit, the type of the data asset must match the weapon type of the model.</summary>
    public static void ExtractParameter(SceneObject model, RigAssetMenu record)
    {
        // Fills dynamicBoneInfos, which the next call reads to decide which colliders to keep. In
        // the other order, the colliders would be chosen by the names from before this extraction.
        GetDynamicBoneParameter(record, model);
        GetDynamicBoneColliderParameter(record, model);
        GetRunTimeAnimatorController(record, model);
        if (record is not CharacterBaseAssetMenu character) return;
        // Throws if the model carries the route component of another weapon type. By then the
        // record already holds the new swing and animator values.
        GetRouteParameter(character, model);
        GetCylinderCollider(character, model);
    }

    public static void InsertDynamicBoneColliderParameter(RigAssetMenu record, SceneObject model)
    {
        foreach (var info in record.dynamicBoneColliderInfos)
        {
            // An entry whose bone is not found is skipped, and the remaining entries are still
            // applied.
            if (FindBone(record, model, info.rootName)?.Add<SpringCollider>() is not { } collider) continue;
            (collider.Center, collider.Radius, collider.Height, collider.Direction, collider.Bound) = (info.center, info.radius, info.height, info.direction, info.bound);
        }
    }

    public static void InsertDynamicBoneParameter(RigAssetMenu record, SceneObject model)
    {
        foreach (var info in record.dynamicBoneInfos)
        {
            if (FindBone(record, model, info.rootName) is not { } root) continue;
            // The chain component sits on the model itself, not on the bone; only its Root points
            // to the bone.
            var chain = model.Add<SpringBone>();
            // The asset stores freezeAxis one higher than the Axis value, so that 0 can mean no
            // frozen axis: a stored 2 becomes (Axis)1, and GetDynamicBoneParameter turns that back
            // into 2.
            chain.Root = root.Transform;
            (chain.Damping, chain.Elasticity, chain.Stiffness, chain.Inertia) = (info.damping, info.elasticity, info.stiffness, info.inert);
            (chain.Radius, chain.EndLength, chain.EndOffset) = (info.radius, info.endLength, info.endOffset);
            (chain.Gravity, chain.Force, chain.FreezeAxis) = (info.gravity, info.force, info.freezeAxis == 0 ? null : (Axis)(info.freezeAxis - 1));
            // Names without a bone, or whose bone has no SpringCollider, drop out here, so the
            // list can be shorter than collidersName.
            chain.Colliders = [.. info.collidersName.Select(name => FindBone(record, model, name)?.Get<SpringCollider>()).OfType<SpringCollider>()];
        }
    }

    public static void InsertAnimatorController(RigAssetMenu record, SceneObject model)
    {
        var root = model.Child("Root");
        // The model of a character already has an animator. Most weapons have none.
        var animator = record is WeaponBaseAssetMenu ? root?.GetOrAdd<Animator>() : root?.Get<Animator>();
        // Without a Root or an animator nothing is assigned. Otherwise the controller is replaced,
        // even by null.
        animator?.Controller = record.runtimeAnimatorController;
    }

    public static void InsertRouteParameter(CharacterBaseAssetMenu record, SceneObject model)
    {
        // The configs go through RecordCopy.Of, so that edits on the component do not change the
        // asset. A record that is a plain CharacterBaseAssetMenu matches no case and gets no
        // component.
        switch (record)
        {
            case PoleWeaponAssetMenu pole: model.Add<PoleRouteParameter>().PoleWeaponConfig = RecordCopy.Of(pole.poleWeaponConfig); break;
            case SmallArmsAssetMenu small: model.Add<SmallRouteParameter>().SmallArmsConfig = RecordCopy.Of(small.smallArmsConfig); break;
            case HeavyWeaponAssetMenu heavy: model.Add<HeavyRouteParameter>().HeavyWeaponConfig = RecordCopy.Of(heavy.heavyWeaponConfig); break;
            case ShortWeaponAssetMenu close: model.Add<ShortRouteParameter>().ShortWeaponConfig = RecordCopy.Of(close.shortWeaponConfig); break;
            case ThrowWeaponAssetMenu thrown: model.Add<ThrowRouteParameter>().ThrowWeaponConfig = RecordCopy.Of(thrown.throwWeaponConfig); break;
            case BossAssetMenu: model.Add<BaseParameter>(); break;
        }
    }

    /// <summary>
    /// Replaces the whole list with the chains found now, inactive ones included. A chain without a
    /// living root is left out, since there would be no bone name to find it by later.
    /// </summary>
    public static void GetDynamicBoneParameter(RigAssetMenu record, SceneObject model) => record.dynamicBoneInfos =
    [
        .. from chain in model.GetAllBelow<SpringBone>(withInactive: true)
           where chain.Root.OrNull() is not null
           select new DynamicBoneInfo
           {
               rootName = chain.Root!.Name,
               damping = chain.Damping,
               elasticity = chain.Elasticity,
               stiffness = chain.Stiffness,
               inert = chain.Inertia,
               radius = chain.Radius,
               endLength = chain.EndLength,
               endOffset = chain.EndOffset,
               gravity = chain.Gravity,
               force = chain.Force,
               collidersName = [.. (chain.Colliders ?? []).Where(static collider => collider.OrNull() is not null).Select(static collider => collider.Name)],
               freezeAxis = chain.FreezeAxis is { } axis ? (int)axis + 1 : 0,
           },
    ];

    /// <summary>
    /// Copies colliders from a model to a data asset, but only those with which swinging parts, such as hair, can collide.
    /// <see cref="GetDynamicBoneParameter"/> must be called first.
    /// </summary>
    public static void GetDynamicBoneColliderParameter(RigAssetMenu record, SceneObject model) => record.dynamicBoneColliderInfos =
    [
        .. from name in record.dynamicBoneInfos.SelectMany(static chain => chain.collidersName).Distinct()
           let collider = FindBone(record, model, name)?.Get<SpringCollider>()
           where collider is not null
           select new DynamicBoneColliderInfo
           {
               // Distinct leaves one entry for each name: chains that list [Head, Spine] and
               // [Spine] give Head and Spine, so insertion does not add a second collider to
               // Spine.
               rootName = name,
               center = collider.Center,
               radius = collider.Radius,
               height = collider.Height,
               direction = collider.Direction,
               bound = collider.Bound,
           },
    ];

    public static void GetRunTimeAnimatorController(RigAssetMenu record, SceneObject model)
    {
        // A model without an animator leaves the controller in the record as it was.
        if (model.Child("Root")?.Get<Animator>() is { } animator) record.runtimeAnimatorController = animator.Controller;
    }

    public static void GetRouteParameter(CharacterBaseAssetMenu record, SceneObject model)
    {
        // Each case needs both the record type and its matching component. If the component is
        // missing, control falls to the default branch.
        switch (record)
        {
            case PoleWeaponAssetMenu kept when model.Get<PoleRouteParameter>() is { } pole: kept.poleWeaponConfig = pole.PoleWeaponConfig; break;
            case SmallArmsAssetMenu kept when model.Get<SmallRouteParameter>() is { } small: kept.smallArmsConfig = small.SmallArmsConfig; break;
            case HeavyWeaponAssetMenu kept when model.Get<HeavyRouteParameter>() is { } heavy: kept.heavyWeaponConfig = heavy.HeavyWeaponConfig; break;
            case ShortWeaponAssetMenu kept when model.Get<ShortRouteParameter>() is { } close: kept.shortWeaponConfig = close.ShortWeaponConfig; break;
            case ThrowWeaponAssetMenu kept when model.Get<ThrowRouteParameter>() is { } thrown: kept.throwWeaponConfig = thrown.ThrowWeaponConfig; break;
            default:
                // A model with no weapon route component passes and the record keeps its values. A
                // PoleWeaponAssetMenu with only a HeavyRouteParameter throws. The exact type
                // comparison lets a plain BaseParameter through, because it holds no values to
                // lose.
                if (model.GetAll<BaseParameter>().FirstOrDefault(static other => other.GetType() != typeof(BaseParameter)) is { } other)
                    throw new ArgumentException($"A {record.GetType().Name} cannot keep a {other.GetType().Name}.");
                break;
        }
    }

    public static void GetCylinderCollider(CharacterBaseAssetMenu record, SceneObject model)
    {
        // Without this collider the record keeps its earlier size and position.
        if (model.Get<CylinderBattleCollider>() is not { } room) return;
        var kept = record.cylinderCollider;
        (kept.center, kept.radius, kept.height) = (room.center, room.radius, room.height);
    }

    /// <summary>
    /// Returns the bone with this name; null if there is none. If several bones have the name, the one that is closest to the hips is returned.
    /// </summary>
    public static SceneObject? GetCharacterModelHips(string name, SceneObject model) => FindBelow(model.Child("Root/Hips"), name);

    /// <summary>
    /// Starts at Root instead of Root/Hips, so a weapon needs no hips bone.
    /// </summary>
    public static SceneObject? GetWeaponModelHips(string name, SceneObject model) => FindBelow(model.Child("Root"), name);

    static SceneObject? FindBone(RigAssetMenu record, SceneObject model, string name)
        => record is WeaponBaseAssetMenu ? GetWeaponModelHips(name, model) : GetCharacterModelHips(name, model);

    /// <summary>
    /// Searches level by level, starting with the start bone itself, so a match two levels down
    /// wins over one five levels down. Within a level, the first in child order wins. A null start
    /// gives null.
    /// </summary>
    static SceneObject? FindBelow(SceneObject? start, string name)
    {
        Transform[] level = start is null ? [] : [start.Transform];
        while (level.Length > 0)
        {
            if (Array.Find(level, bone => bone.Name == name) is { } found) return found.Object;
            // Bones without children add nothing, so the level is empty after the deepest bones
            // and the loop ends.
            level = [.. level.SelectMany(static bone => bone.Children)];
        }
        return null;
    }
}
