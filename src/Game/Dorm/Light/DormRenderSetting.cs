namespace Kelto.DormScene;

/// <summary>The light of the room by day and by night. It begins as it is where the player is.</summary>
[Unbuilt]
public sealed class DormRenderSetting : MonoInstance<DormRenderSetting>
{
    const int FirstHour = 6, LastHour = 18;

    [Authored] public SceneObject day = null!, night = null!;

    public bool nightSwitch { get; private set; }

    public void ChangeTime(bool setNight) => (nightSwitch, day.ActiveSelf, night.ActiveSelf) = (setNight, !setNight, setNight);

    protected override void OnCreated()
    {
        base.OnCreated();
        ChangeTime(DateTime.Now.Hour is < FirstHour or > LastHour);
    }
}
