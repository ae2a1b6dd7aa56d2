namespace Kelto;

public static class DynamicBoneManager
{
    /// <summary>Lets the hair and cloth of a figure swing, or holds them still.</summary>
    public static void SwitchChange(SceneObject figure, bool on)
    {
        foreach (var bone in figure.GetAllBelow<SpringBone>()) bone.Enabled = on;
    }
}
