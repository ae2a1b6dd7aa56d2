namespace Kelto.MainScene;

[Unbuilt]
public sealed class BattlePassUIControl : UIControl
{
    public override void EnableInteractable(bool enable)
    {
    }

    public override void EnableBlocksRaycasts(bool enable)
    {
    }

    public void GM_SetPassID(int i_modifiedPassId)
    {
    }
}
