namespace Kelto;

public static class DynamicBoneManager
{
    /// <summary>Enables or disables the simulation of hair and clothes on a model.</summary>
    public static void SwitchChange(SceneObject figure, bool on)
    {
        foreach (var bone in figure.GetAllBelow<SpringBone>()) bone.Enabled = on;
    }
}
