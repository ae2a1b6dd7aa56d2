namespace RTE.BattleSceneEditor;

/// <summary>Panel for the collider of an object whose height the author cannot set, such as the ground.</summary>
public sealed class BattleColliderUIStruct(SceneObject setUIObject) : ColliderUIStruct(setUIObject, "");
