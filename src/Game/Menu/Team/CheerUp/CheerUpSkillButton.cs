namespace Kelto.MainScene;

/// <summary>What friends do for a team at the edge of a fight, or the place where that can be chosen.</summary>
public sealed class CheerUpSkillButton : Component
{
    const string AddSign = "UI_0027_01_04";

    [Authored] public Button button = null!;
    [Authored] public Image Icon = null!;
    [Authored] public Text cheerUpSkillName = null!;

    /// <summary>Its place on the screen, from 0.</summary>
    [Authored(Optional = true)] public int index;

    readonly Latest picture = new();

    /// <summary>The skill; 0 for none.</summary>
    public int presetID { get; private set; }

    /// <summary>What the place is called.</summary>
    public string name => $"{Tools.GetSystemText(SystemText.CheerUp)}{index + 1}";

    public void SetButton(Action action) => button.Clicked = action;

    /// <param name="canBeAdd">Whether an empty place offers to be filled.</param>
    public void SetData(int id, bool canBeAdd)
    {
        presetID = id;
        var row = CheerUpSkillPreset.Instance.Find(id);
        Icon.Enabled = row is not null || canBeAdd;
        cheerUpSkillName.Value = row?.name ?? "";
        picture.Take(AddressableTools.LoadAssetSpriteAsync(row?.icon ?? AddSign), sprite => Icon.Sprite = sprite).Forget();
    }
}
