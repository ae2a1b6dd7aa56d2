namespace RTE.BattleSceneEditor;

/// <summary>The solid of whatever is no height object, such as the ground.</summary>
public sealed class BattleColliderUIStruct(SceneObject setUIObject) : ColliderUIStruct(setUIObject, "");
