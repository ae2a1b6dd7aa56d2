namespace RTE.BattleSceneEditor;

/// <summary>Panel for the collider of an object without a height level, such as the ground.</summary>
public sealed class BattleColliderUIStruct(SceneObject setUIObject) : ColliderUIStruct(setUIObject, "");
