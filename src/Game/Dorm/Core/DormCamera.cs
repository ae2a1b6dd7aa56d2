namespace Kelto.DormScene;

/// <summary>Moves the view of the room. Until then it stands still, at home or, farther off, where all of the floor is seen over the shelf.</summary>
[Unbuilt]
public sealed class DormCamera : IGameSystem
{
    /// <summary>Goes to one of the places of the view, or of those for furnishing.</summary>
    public void SwitchCamPos(int posSwitch, bool useModifyPos)
    {
    }

    /// <summary>Back to the middle of its place.</summary>
    /// <param name="isDeploy">Whether the room is being furnished.</param>
    public void ResetCamToAnchor(bool isDeploy)
    {
        var eye = Camera.Main!.Transform;
        (eye.Position, eye.WorldAngles) = isDeploy ? (new Vector3(0, 3.75f, -16.3f), new Vector3(9.9f, 0, 0)) : (new Vector3(0, 3.2f, -14.5f), new Vector3(7.2f, 0, 0));
    }
}
