namespace Kelto;

/// <summary>What a model has that is no part of its shape: how it swings, and how it moves.</summary>
public abstract class RigAssetMenu : DataAsset
{
    public List<DynamicBoneInfo> dynamicBoneInfos = [];
    public List<DynamicBoneColliderInfo> dynamicBoneColliderInfos = [];
    public AnimatorController? runtimeAnimatorController;
}
