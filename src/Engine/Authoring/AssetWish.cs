namespace Engine;

/// <summary>Assets that a member waits for.</summary>
sealed record AssetWish(Owner Owner, AuthoredMember Member, string[] Keys, Place Place)
{
    /// <summary>A member that refers to an object or a component takes it from a template.</summary>
    public Type AssetType => Member.Kind == MemberKind.Reference ? typeof(SceneObject) : Member.ItemType;

    public void Grant(Dictionary<(Type, string), object?> assets)
        => Member.WriteItems(Owner.Target, Array.ConvertAll(Keys, key => Fit(assets.GetValueOrDefault((AssetType, key)))));

    object? Fit(object? asset) => Member.Kind == MemberKind.Reference && asset is SceneObject template ? References.Part(template, Member.ItemType) : asset;
}
