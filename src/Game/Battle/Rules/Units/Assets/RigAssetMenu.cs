namespace Kelto;

/// <summary>Settings of a model beside its shape: moving parts and animations.</summary>
public abstract class RigAssetMenu : DataAsset
{
    public List<DynamicBoneInfo> dynamicBoneInfos = [];
    public List<DynamicBoneColliderInfo> dynamicBoneColliderInfos = [];
    public AnimatorController? runtimeAnimatorController;
}
