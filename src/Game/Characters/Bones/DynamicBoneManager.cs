namespace Kelto;

public static class DynamicBoneManager
{
    /// <summary>Switches the simulation of moving hair and clothes on a model on or off.</summary>
    public static void SwitchChange(SceneObject figure, bool on)
    {
        foreach (var bone in figure.GetAllBelow<SpringBone>()) bone.Enabled = on;
    }
}
