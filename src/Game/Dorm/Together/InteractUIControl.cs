namespace Kelto.DormScene;

/// <summary>The screen over somebody whom the player sees from near. Whoever closes it leaves her, and she goes back to what she did.</summary>
public sealed class InteractUIControl : UIControl<InteractUI>
{
    [Authored] public InteractUI interactUIView = null!;

    /// <summary>Who is with the player.</summary>
    public DormCharacter? CurrentCharacter { get; private set; }

    /// <summary>Whether she can be touched, and not only be given something.</summary>
    public bool EnableInteract => interactUIView.Mode == InteractMode.TouchPock;

    protected override InteractUI View => interactUIView;

    public void SetInteractCharacter(DormCharacter character)
    {
        CurrentCharacter = character;
        interactUIView.Open(character);
    }

    /// <summary>She has other things to do.</summary>
    public void Leave(DormCharacter character)
    {
        if (CurrentCharacter != character) return;
        CurrentCharacter = null;
        Rooms.ReturnToBaseUI();
    }

    public override void HideUI(Action? completeAction)
    {
        var left = CurrentCharacter;
        CurrentCharacter = null;
        if (left != null && !left.ChangeAIState(DormAIStateID.Interact)) left.ChangeAIState(DormAIStateID.Idle);
        base.HideUI(completeAction);
    }
}
