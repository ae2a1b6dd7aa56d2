namespace Engine;

/// <summary>A member that receives its assets after they are loaded.</summary>
sealed record PendingAsset(Owner Owner, AuthoredMember Member, string[] Keys, SourceLine SourceLine)
{
    /// <summary>Type of the assets to load. If the member refers to an object or component of a template, the whole template is loaded.</summary>
    public Type AssetType => Member.Kind == MemberKind.Reference ? typeof(SceneObject) : Member.ItemType;

    public void Apply(Dictionary<(Type, string), object?> assets)
        => Member.WriteItems(Owner.Target, Array.ConvertAll(Keys, key => ToMemberValue(assets.GetValueOrDefault((AssetType, key)))));

    object? ToMemberValue(object? asset) => Member.Kind == MemberKind.Reference && asset is SceneObject template ? References.GetPart(template, Member.ItemType) : asset;
}
