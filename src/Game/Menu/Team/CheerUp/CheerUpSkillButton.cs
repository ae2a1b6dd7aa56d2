namespace Kelto.MainScene;

/// <summary>
/// Button of one slot for a cheer-up skill, which works for the whole team. It shows the selected skill, or a plus sign if the slot is empty.
/// </summary>
public sealed class CheerUpSkillButton : Component
{
    const string AddSign = "UI_0027_01_04";

    [Authored] public Button button = null!;
    [Authored] public Image Icon = null!;
    [Authored] public Text cheerUpSkillName = null!;

    /// <summary>Number of the cheer-up slot, from 0.</summary>
    [Authored(Optional = true)] public int index;

    readonly LatestLoad picture = new();

    /// <summary>ID of the selected skill; 0 if the slot is empty.</summary>
    public int presetID { get; private set; }

    /// <summary>Name of the slot that the player sees, with its number from 1.</summary>
    public string name => $"{Tools.GetSystemText(SystemText.CheerUp)}{index + 1}";

    public void SetButton(Action action) => button.Clicked = action;

    /// <param name="canBeAdd">True to show a plus sign if the slot is empty.</param>
    public void SetData(int id, bool canBeAdd)
    {
        presetID = id;
        var row = CheerUpSkillPreset.Instance.Find(id);
        Icon.Enabled = row is not null || canBeAdd;
        cheerUpSkillName.Value = row?.name ?? "";
        picture.Run(AddressableTools.LoadAssetSpriteAsync(row?.icon ?? AddSign), sprite => Icon.Sprite = sprite).Forget();
    }
}
