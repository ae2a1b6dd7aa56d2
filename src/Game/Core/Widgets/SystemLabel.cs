namespace Kelto;

/// <summary>Shows a system text in the text component on its object.</summary>
public sealed class SystemLabel : Component
{
    [Authored] public SystemText says;

    protected override void OnCreated() => Get<Text>()!.Value = Tools.GetSystemText(says);
}
