using System.Globalization;
using Kelto.AssetMenu;
using RTE;

namespace Kelto.Editors;

/// <summary>
/// Sets where and how large somebody's picture stands on the stage of stories. Whatever moves or replaces the picture of the current place, it follows:
/// a copy of the picture's record takes place and size in every frame, and only <see cref="Save"/> puts them into the record itself.
/// </summary>
public sealed class TalkSceneCGAdjust : Tool
{
    const string CG_ASSET_PATH = "aa/AssetData/FullBodyCG", Placeholder = "DefaultCG", Title = "系統訊息";
    const float ClosedY = -105, OpenY = -4, SlideSeconds = 0.5f, SizeStep = 0.02f, LeastSize = 0.1f, MostSize = 10, MostOffset = 5000;

    public FullBodyCGAssetMenu[] fullBodyCGAssetMenusArray = [];
    public FullBodyCGAssetMenu? nowFullBodyCGAssetMenu;
    public CgPosition nowPosition = CgPosition.B;
    public Sprite? nowImage, changeImage;

    /// <summary>Where pictures without an offset stand: as on the stage of the game, so the scene decides.</summary>
    Vector3[] originPos = [];

    SceneObject tools = null!;
    Image characterAImage = null!, characterBImage = null!, characterCImage = null!;
    bool isAsking, isHeld;

    [Authored] public InputField picture = null!;
    [Authored] public Button open = null!;
    [Authored] public InputField across = null!;
    [Authored] public InputField up = null!;
    [Authored] public InputField size = null!;

    public override bool HasChanges => nowFullBodyCGAssetMenu is { } record && Stored is { } stored
        && (RunTimeEditor.IsDirty(stored) || (record.talkSceneOffset, record.talkSceneImageScale) != (stored.talkSceneOffset, stored.talkSceneImageScale));

    FullBodyCGAssetMenu? Stored => nowImage.OrNull() is { } shown ? FindRecord(shown.Name) : null;

    Image[] Images => [characterAImage, characterBImage, characterCImage];

    Image Shown => Images[(int)nowPosition];

    Vector3 Origin => originPos[(int)nowPosition];

    public void ChangeA() => Change(CgPosition.A);

    public void ChangeB() => Change(CgPosition.B);

    public void ChangeC() => Change(CgPosition.C);

    /// <summary>Writes place and size into the record of the picture; what it says of other screens stays.</summary>
    public override async Task<bool> Save()
    {
        if (nowFullBodyCGAssetMenu is not { } record || Stored is not { } stored) return false;
        CloneAssetMenuInfo(record, stored);
        RunTimeEditor.SetDirty(stored);
        if (!await Cover(RunTimeEditor.SaveAssets)) return false;
        foot.Say(stored.Name == nowImage.OrNull()?.Name ? $"{stored.Name} 已儲存" : $"{stored.Name} 已儲存，這個角色的所有造型都用它");
        return true;
    }

    /// <summary>The records are other ones now.</summary>
    protected override void OnContentRenewed() => List().Forget();

    /// <summary>Between its two places above the lower edge of the screen; while it slides, nothing happens.</summary>
    public void SlideTools()
    {
        var y = tools.Rect.AnchoredPosition.Y;
        if (y is ClosedY or OpenY)
            tools.Transform.MoveYTo(tools.Transform.LocalPosition.Y + (y == ClosedY ? OpenY - ClosedY : ClosedY - OpenY), SlideSeconds).With(Ease.OutCubic);
    }

    public static void CloneAssetMenuInfo(FullBodyCGAssetMenu from, FullBodyCGAssetMenu to)
        => (to.talkSceneImageScale, to.talkSceneOffset) = (from.talkSceneImageScale, from.talkSceneOffset);

    protected override void OnStarted()
    {
        var canvas = Object.Child("TalkUICanvas")!;
        tools = canvas.Child("Tools")!;
        characterAImage = Find("A");
        characterBImage = Find("B");
        characterCImage = Find("C");
        originPos = [.. Images.Select(static image => image.Transform.LocalPosition)];
        nowImage = characterBImage.Sprite;
        tools.Child("Slider")!.Get<Button>()!.Clicked = SlideTools;
        foreach (var (name, change) in new (string, Action)[] { ("APos", ChangeA), ("BPos", ChangeB), ("CPos", ChangeC) })
            canvas.Child("ChangePosition/" + name)!.Get<Toggle>()!.Changed = isOn =>
            {
                if (isOn) change();
            };
        open.Clicked = () => Choose().Forget();
        foreach (var field in (InputField[])[across, up, size]) field.Ended = _ => Place();
        List().Forget();

        Image Find(string place) => canvas.Child($"TalkUI/Actor_Group/Actor_{place}_CG")!.Get<Image>()!;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (isAsking || Questions.AreOpen) return;
        if (Shown.Sprite != nowImage)
        {
            TakePicture().Forget();
            return;
        }
        if (nowFullBodyCGAssetMenu is null) return;
        Move();
        Follow(nowFullBodyCGAssetMenu);
        ShowNumbers(nowFullBodyCGAssetMenu);
    }

    async Task List()
        => fullBodyCGAssetMenusArray = await RunTimeEditor.LoadAllAssets<FullBodyCGAssetMenu>(CG_ASSET_PATH, FileExtension.AssetMenu, SearchScope.Recursive);

    async Task Choose()
    {
        if (await TalkEditorTools.ChooseCG() is { } file && await RunTimeEditor.LoadAsset<Sprite>(file) is { } chosen && IsRunning)
            Shown.Sprite = chosen;
    }

    /// <summary>Somebody else has put another picture there.</summary>
    async Task TakePicture()
    {
        isAsking = true;
        try
        {
            changeImage = Shown.Sprite;
            if (nowImage.OrNull()?.Name is not (null or Placeholder) && !await Questions.Ask(Title, "確定要替換立繪，請確認已經存檔。", losesWork: HasChanges))
            {
                Shown.Sprite = nowImage;
                return;
            }
            (nowImage, changeImage) = (changeImage, null);
            Shown.Transform.LocalPosition = Origin;
            await LoadNowAssetMenu();
        }
        finally
        {
            isAsking = false;
        }
    }

    /// <summary>Takes a copy of the picture's record, or makes one if that is wanted.</summary>
    async Task LoadNowAssetMenu()
    {
        if (nowImage.OrNull()?.Name is not { } name || name == Placeholder) return;
        if (FindRecord(name) is null)
        {
            if (!await RunTimeEditor.DisplayDialog(Title, "找不到立繪的存檔，是否新增此立繪的檔案", "是", "否") || RunTimeEditor.CreateAssetMenuInstance<FullBodyCGAssetMenu>() is not { } made)
                return;
            made.name = name;
            if (!await RunTimeEditor.CreateAsset(made, $"{CG_ASSET_PATH}/{name}.asset")) return;
            await List();
        }
        if (FindRecord(name) is not { } stored) return;
        nowFullBodyCGAssetMenu = new FullBodyCGAssetMenu { Name = name };
        CloneAssetMenuInfo(stored, nowFullBodyCGAssetMenu);
        SetAssetData();
    }

    /// <summary>Finds the record of a picture. All outfits and faces of a character can share one record, under several names.</summary>
    FullBodyCGAssetMenu? FindRecord(string name)
    {
        var file = FileOf(name);
        return Array.Find(fullBodyCGAssetMenusArray, record => record.Name == name || file is not null && FileOf(record.Name) == file);

        static ContentFile? FileOf(string name) => Content.Catalog.Find("record", name + ".asset")?.File;
    }

    void SetAssetData()
    {
        if (nowFullBodyCGAssetMenu is { } record)
            (Shown.Transform.LocalPosition, Shown.Transform.LocalScale) = (Origin + record.talkSceneOffset, record.talkSceneImageScale);
    }

    void Change(CgPosition target)
    {
        if (nowPosition == target) return;
        Images[(int)target].Sprite = Shown.Sprite;
        nowPosition = target;
        foreach (var (i, image) in Images.Index())
        {
            image.Object.ActiveSelf = i == (int)target;
            image.Transform.LocalPosition = originPos[i];
        }
        SetAssetData();
    }

    /// <summary>The picture follows the pointer that holds it, and the wheel makes it larger or smaller.</summary>
    void Move()
    {
        var isOver = Hits.First(Input.Pointer) == Shown;
        if (Input.WasPressed(Key.MouseLeft)) isHeld = isOver;
        if (!Input.IsDown(Key.MouseLeft)) isHeld = false;
        if (isHeld) Shown.Transform.Position += new Vector3(Input.PointerMove, 0);
        if (isOver && Input.Wheel.Y != 0)
            Shown.Transform.LocalScale = new Vector3(new Vector2(MathF.Max(Shown.Transform.LocalScale.X + SizeStep * MathF.Sign(Input.Wheel.Y), LeastSize)), 1);
    }

    void Follow(FullBodyCGAssetMenu record)
        => (record.talkSceneOffset, record.talkSceneImageScale) = (Shown.Transform.LocalPosition - Origin, Shown.Transform.LocalScale);

    void ShowNumbers(FullBodyCGAssetMenu record)
    {
        if (!picture.IsFocused) picture.SetQuietly(nowImage.OrNull()?.Name ?? "");
        Write(across, record.talkSceneOffset.X);
        Write(up, record.talkSceneOffset.Y);
        Write(size, record.talkSceneImageScale.X * 100);

        static void Write(InputField field, float number)
        {
            if (!field.IsFocused) field.SetQuietly(Say(number));
        }
    }

    static string Say(float number) => number.ToString("0.##", CultureInfo.InvariantCulture);

    void Place()
    {
        if (nowFullBodyCGAssetMenu is not { } record) return;
        var (place, scale) = (record.talkSceneOffset, record.talkSceneImageScale);
        Shown.Transform.LocalPosition = Origin + new Vector3(Read(across, "左右", place.X), Read(up, "上下", place.Y), 0);
        var percent = Read(size, "大小", scale.X * 100, LeastSize * 100, MostSize * 100);
        if (percent != scale.X * 100) Shown.Transform.LocalScale = new Vector3(new Vector2(percent / 100), 1);
        Follow(record);

        // The field shows a rounded number, which does not count as typed.
        static float Read(InputField field, string label, float before, float min = -MostOffset, float max = MostOffset)
            => field.Value == Say(before) ? before : TypedNumber.Read(field.Value, label, min, max) ?? before;
    }
}
