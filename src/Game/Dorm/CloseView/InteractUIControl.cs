namespace Kelto.DormScene;

/// <summary>Controls the close view of a character. When it closes, the character continues with its previous activity.</summary>
public sealed class InteractUIControl : UIControl<InteractUI>
{
    [Authored] public InteractUI interactUIView = null!;

    /// <summary>Character in the close view; null if the view is closed.</summary>
    public DormCharacter? CurrentCharacter { get; private set; }

    /// <summary>True if the player can touch the character, false in the gift list.</summary>
    public bool EnableInteract => interactUIView.Mode == InteractMode.TouchPock;

    protected override InteractUI View => interactUIView;

    public void SetInteractCharacter(DormCharacter character)
    {
        CurrentCharacter = character;
        interactUIView.Open(character);
    }

    /// <summary>Closes the view if it shows this character, because the character starts another activity.</summary>
    public void Leave(DormCharacter character)
    {
        if (CurrentCharacter != character) return;
        CurrentCharacter = null;
        Rooms.ReturnToBaseUI();
    }

    public override void HideUI(Action? completeAction)
    {
        var character = CurrentCharacter;
        CurrentCharacter = null;
        if (character.Exists() && !character.ChangeAIState(DormAIStateID.Interact)) character.ChangeAIState(DormAIStateID.Idle);
        base.HideUI(completeAction);
    }
}
