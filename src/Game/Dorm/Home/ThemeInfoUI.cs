namespace Kelto.DormScene;

/// <summary>What a theme adds to the beauty of the room. It unfolds into the steps that lead to more.</summary>
public sealed class ThemeInfoUI : Component
{
    const float Closed = 144, Step = 78, Rest = 18, FoldSeconds = 0.3f;

    [Authored] public Button themeButton = null!;
    [Authored] public Image themeImage = null!;
    [Authored] public Text themeNameText = null!, themeSettingText = null!, themeBonusText = null!, themeGorgeousText = null!;

    /// <summary>Seen round the one whose pieces are shown.</summary>
    [Authored] public SceneObject frameImage = null!;
    [Authored] public SceneObject arrow = null!;

    /// <summary>How much room it takes in the list.</summary>
    [Authored] public LayoutSize room = null!;

    /// <summary>Where the steps lie, and what stands there for them.</summary>
    [Authored] public SceneObject themeDetailParent = null!;
    [Authored] public ThemeDetailUI detailPrefab = null!;

    readonly Latest icon = new();
    Rows<ThemeDetailUI>? details;
    int steps;

    /// <summary>0 for all of them.</summary>
    public int ThemeID { get; private set; }

    /// <summary>How many different pieces of it are there.</summary>
    public int SettingCount { get; private set; }

    /// <summary>How many of its steps are reached.</summary>
    public int BonusCount { get; private set; }

    /// <param name="pieces">All that are in the room, equal ones too.</param>
    public void SetUpUI(FurnitureThemePreset theme, List<FurniturePreset> pieces)
    {
        ThemeID = theme.ID;
        SettingCount = pieces.Distinct().Count();
        BonusCount = theme.require.Count(require => SettingCount >= require);
        Show(theme.name, $"{SettingCount}/{FurniturePreset.Instance.GetFurnitureList(theme.ID)!.Count}", $"{BonusCount}/{theme.require.Length}", Beauty.Of(pieces, FurnitureThemePreset.Instance.Find));
        icon.Take(theme.LoadThemeIcon(1), sprite => themeImage.Sprite = sprite).Forget();

        details ??= new(detailPrefab);
        details.Clear();
        foreach (var (require, bonus) in theme.require.Zip(theme.bonus)) details.Add().SetUpUI(SettingCount, require, bonus);
        Fold(theme.require.Length);
    }

    public void SetAsOverview(int kinds, int tiers, int beauty)
    {
        Show("當前總覽", $"{kinds}", $"{tiers}", beauty);
        icon.Take(AddressableTools.LoadAssetSpriteAsync("icon_dormitory"), sprite => themeImage.Sprite = sprite).Forget();
        Fold(0);
    }

    /// <summary>Marks and unfolds it, or puts it back among the others.</summary>
    public void Turn(bool opens)
    {
        frameImage.ActiveSelf = opens;
        Tweens.Stop(room);
        Tweens.Value(room.PreferredHeight!.Value, opens && steps > 0 ? Closed + steps * Step + Rest : Closed, FoldSeconds, height => room.PreferredHeight = height).With(Ease.OutCubic).For(room)
            .Then(() => themeDetailParent.ActiveSelf = opens);
        if (opens) themeDetailParent.ActiveSelf = true;
        arrow.Transform.LocalAngles = new Vector3(0, 0, opens ? 180 : 0);
    }

    void Show(string name, string kinds, string tiers, int beauty)
        => (themeNameText.Value, themeSettingText.Value, themeBonusText.Value, themeGorgeousText.Value) = (name, kinds, tiers, $"{beauty}");

    void Fold(int newSteps)
    {
        steps = newSteps;
        Tweens.Stop(room);
        room.PreferredHeight = Closed;
        arrow.ActiveSelf = steps > 0;
        frameImage.ActiveSelf = themeDetailParent.ActiveSelf = false;
    }
}
