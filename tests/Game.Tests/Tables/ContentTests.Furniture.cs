/*
 * Loads the template of a piece of furniture and picks the checks by its property and subtype:
 * walls, plain surfaces, views from the window, or pieces that stand in cells. Pieces are measured
 * against the room that their cells give them, and interactable ones also have their seats
 * checked. Templates are read without being placed in a room, so positions are relative to the
 * origin. Where a part is missing, a check notes the fault and returns before code that would need
 * it.
 */
using Kelto.DormScene;
using Kelto.DormScene.Items;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.Tests;

/// <summary>Checks the furniture templates: their size, collider, seats, and holes in walls.</summary>
public sealed partial class ContentTests
{
    /// <summary>
    /// World units per cell and per step of gridHeight: 4 cells are 2 units wide, and a gridHeight
    /// of 5 means a top at 0.5.
    /// </summary>
    const float Cell = 0.5f, StackStep = 0.1f;

    void CheckModel(FurniturePreset furniture)
    {
        SceneObject? template = null;
        world.Run(async () => template = await Assets.Load<SceneObject>(furniture.prefab + ".prefab"));
        if (template is null)
        {
            Check(false, $"has no {furniture.prefab}");
            return;
        }

        // Both values must match. A row with an unusual pair falls through to CheckPiece and has
        // to meet the rules for ordinary pieces.
        switch (furniture.property, furniture.typeSub)
        {
            case (FurnitureProperty.Wallpaper, FurnitureTypeSub.Wallpaper or FurnitureTypeSub.Wall): CheckWall(template); break;
            case (FurnitureProperty.Floor, FurnitureTypeSub.Floor) or (FurnitureProperty.None, FurnitureTypeSub.Corridor): CheckShape(template); break;
            case (FurnitureProperty.Scenery, FurnitureTypeSub.Scenery): CheckView(template); break;
            default: CheckPiece(furniture, template); break;
        }
    }

    void CheckPiece(FurniturePreset furniture, SceneObject template)
    {
        // The visible mesh is on the child "Root", while the item and the collider are on the
        // template itself.
        CheckShape(template.Child("Root"));
        if (template.Get<Item>() is not { } item || template.Get<BoxCollider>() is not { } collider || template.Child("Root")?.Get<MeshRenderer>()?.Mesh is not { } mesh)
        {
            Check(false, "has no item, collider or shape");
            return;
        }
        Check(Layers.Name(template.Layer) is "MovableObject1" or "MovableObject2", $"is on the layer {Layers.Name(template.Layer)}");
        Check(item.stackPoints.Length == item.dimensions.X * item.dimensions.Y, "does not have one stack point for each cell");

        // A model may exceed its cells by 0.15 world units, so that slippers can stand in front of a bed.
        var isOnWall = furniture.property == FurnitureProperty.WallObject;
        var (wide, deep) = (item.dimensions.X * Cell, item.dimensions.Y * Cell);
        // Wall objects are centered on the wall, with their second dimension as height and up to 1
        // unit of depth. Others stand on the floor: 4 by 2 cells give a room from (-1, 0, -0.5) to
        // (1, 3, 0.5).
        var room = isOnWall ? new Bounds(new Vector3(-wide / 2, -deep / 2, 0), new Vector3(wide / 2, deep / 2, 1))
            : new Bounds(new Vector3(-wide / 2, 0, -deep / 2), new Vector3(wide / 2, 3, deep / 2));
        var reach = new Bounds(room.Min - new Vector3(0.15f), room.Max + new Vector3(0.15f));
        // Including returns bounds enlarged to hold the mesh, so they stay equal only if the mesh
        // was already inside.
        Check(reach.Including(mesh.Bounds) == reach, $"is larger than its cells: {mesh.Bounds.Min} to {mesh.Bounds.Max}");
        // Applies if at least one cell can carry something. With a gridHeight of 5, the mesh must
        // reach above 0.48, or things put on it would float.
        if (item.stackPoints.Contains(true)) Check(mesh.Bounds.Max.Y > item.gridHeight * StackStep - 0.02f, "holds other furniture above its own top");
        // The collider gets no tolerance, unlike the mesh. Including its two opposite corners
        // covers the whole box.
        Check(room.Including(collider.Center - collider.Size / 2).Including(collider.Center + collider.Size / 2) == room, "has a collider that exceeds its cells");

        if (furniture.typeSub is FurnitureTypeSub.Door or FurnitureTypeSub.Window)
            Check(template.GetBelow<BooleanSubstractor>(withInactive: true)?.Get<MeshRenderer>()?.Mesh is not null, "has no mesh that cuts a hole into the wall");
        // Works in both directions: a component without the flag is as much a fault as a flag
        // without the component.
        Check(template.Get<InteractableFurniture>() is not null == furniture.interactable, "has a template that does not fit the column interactable");
        if (furniture.interactable) CheckSpots(item, collider);
    }

    void CheckSpots(Item item, BoxCollider collider)
    {
        Check(item.interactPoints.Count is > 0 and <= InteractableFurniture.INTERACT_POINT_MAX, $"has {item.interactPoints.Count} seats");
        AnimatorController? movements = null;
        world.Run(async () => movements = await Assets.Load<AnimatorController>("DormGentle.controller"));
        foreach (var point in item.interactPoints)
        {
            // "Null" stands for no animation and is skipped. Other names must be triggers of the
            // dormitory's controller.
            foreach (var state in point.personalAnim.Concat(point.interactAnim).Where(static state => state != "Null"))
                Check(movements!.Triggers.Contains(state), $"asks for \"{state}\"");
            Check(point.personalAnim.Count > 0 && point.triggerPoints.Count > 0, "has a seat without an animation or without a position in front of it");
            // The first seat sets the number of common animations for all seats, and each
            // animation needs its own priority.
            Check(point.interactAnim.Count == item.interactPoints[0].interactAnim.Count && point.interactAnimPriority.Count == point.interactAnim.Count,
                "has seats with common animations of different number");
            foreach (var step in point.triggerPoints)
            {
                var place = step.Transform.Position;
                Check(item.triggerPoints.Contains(step) && step.Get<MeshRenderer>() is { Enabled: false, Mesh: not null }, "has a position in front of a seat that the editor cannot show");
                // The position must be on the floor. Its height is replaced by that of the
                // collider's center, so only the footprint counts: a spot beneath a raised
                // collider is also inside.
                Check(MathF.Abs(place.Y) < 0.01f && !collider.Bounds.Contains(place with { Y = collider.Bounds.Center.Y }), $"is used from a position inside its collider, {place}");
                Check(Vector3.Distance(place, point.Transform.Position) < 1.3f, $"is used from a position that is too far away, {place}");
            }
        }
    }

    void CheckWall(SceneObject template)
    {
        CheckShape(template);
        Check(template.Get<Item>() is { stackPoints.Length: 96, stackPointsWL.Length: 60, stackPointsWR.Length: 60 }, "does not define where furniture can be placed on the wall");
    }

    /// <summary>
    /// Works on a copy, because the effects are switched on and played, and the loaded template
    /// must stay as it was.
    /// </summary>
    void CheckView(SceneObject template)
    {
        CheckShape(template);
        var view = template.Copy();
        foreach (var name in (string[])["Effect_Day", "Effect_Night"])
        {
            if (view.Child(name) is not { } effect)
            {
                Check(false, $"has no {name}");
                continue;
            }
            effect.ActiveSelf = true;
            effect.GetBelow<Animator>()?.SetTrigger("FX");
            // Gives the effect time to start after it was activated and triggered; the sound is
            // checked only afterwards.
            world.Step(3);
            Check(effect.GetBelow<ParticleSystem>() is not null, $"has no particles in {name}");
            Check(effect.GetBelow<AudioSource>() is { IsPlaying: true }, $"plays no sound in {name}");
        }
        // Goes by order and not by name: the first child of the first child of "Effect_Night" must
        // hold particles that do not loop, since a looping system never ends.
        Check(view.Child("Effect_Night")?.Transform.Children.FirstOrDefault()?.Children.FirstOrDefault()?.Object.Get<ParticleSystem>() is { Loops: false }, "does not tell when its night begins anew");
        view.DestroyNow();
    }

    /// <summary>
    /// A missing object also counts as a fault, so callers may pass the result of a failed search.
    /// </summary>
    void CheckShape(SceneObject? shown)
        => Check(shown?.Get<MeshRenderer>() is { Mesh: not null, SharedMaterial: not null }, "has no mesh or no material");
}
