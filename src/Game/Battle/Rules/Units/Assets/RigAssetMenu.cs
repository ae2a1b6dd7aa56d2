namespace Kelto;

/// <summary>The moving parts (such as hair) and the animations of a model. The shape is defined elsewhere.</summary>
public abstract class RigAssetMenu : DataAsset
{
    public List<DynamicBoneInfo> dynamicBoneInfos = [];
    public List<DynamicBoneColliderInfo> dynamicBoneColliderInfos = [];
    public AnimatorController? runtimeAnimatorController;
}
