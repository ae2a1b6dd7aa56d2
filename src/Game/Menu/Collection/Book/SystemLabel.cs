namespace Kelto;

/// <summary>Writes a text of the system on its object.</summary>
public sealed class SystemLabel : Component
{
    [Authored] public SystemText says;

    protected override void OnCreated() => Get<Text>()!.Value = Tools.GetSystemText(says);
}
