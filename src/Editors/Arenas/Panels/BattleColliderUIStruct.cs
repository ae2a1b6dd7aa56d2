namespace RTE.BattleSceneEditor;

/// <summary>Panel for the collider of an object that is not a height object, such as the ground.</summary>
public sealed class BattleColliderUIStruct(SceneObject setUIObject) : ColliderUIStruct(setUIObject, "");
