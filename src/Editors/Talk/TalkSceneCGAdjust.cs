using System.Globalization;
using Kelto.AssetMenu;
using RTE;

namespace Kelto.Editors;

/// <summary>
/// Adjusts position and size of a character's picture in stories. The changes are kept in a copy of the picture's data asset.
/// Only <see cref="Save"/> writes them into the data asset itself.
/// </summary>
public sealed class TalkSceneCGAdjust : Tool
{
    const string CG_ASSET_PATH = "aa/AssetData/FullBodyCG", Placeholder = "DefaultCG", Title = "系統訊息";
    const float ClosedY = -105, OpenY = -4, SlideSeconds = 0.5f, SizeStep = 0.02f, LeastSize = 0.1f, MostSize = 10, MostOffset = 5000;

    public FullBodyCGAssetMenu[] fullBodyCGAssetMenusArray = [];
    public FullBodyCGAssetMenu? nowFullBodyCGAssetMenu;
    public CgPosition nowPosition = CgPosition.B;
    public Sprite? nowImage, changeImage;

    /// <summary>Positions of pictures without an offset, for the slots A to C. They are read from the scene, which has the same layout as the game.</summary>
    Vector3[] originPos = [];

    SceneObject tools = null!;
    Image characterAImage = null!, characterBImage = null!, characterCImage = null!;
    bool isAsking, isHeld;

    /// <summary>Data asset of the picture when it was opened here; null if the picture has none. Another author may have saved other values since then.</summary>
    FullBodyCGAssetMenu? stored;

    [Authored] public InputField picture = null!;
    [Authored] public Button open = null!;
    [Authored] public InputField across = null!;
    [Authored] public InputField up = null!;
    [Authored] public InputField size = null!;

    public override bool HasChanges => nowFullBodyCGAssetMenu is { } record && stored is not null
        && (record.talkSceneOffset, record.talkSceneImageScale) != (stored.talkSceneOffset, stored.talkSceneImageScale);

    Image[] Images => [characterAImage, characterBImage, characterCImage];

    Image Shown => Images[(int)nowPosition];

    Vector3 Origin => originPos[(int)nowPosition];

    public void ChangeA() => Change(CgPosition.A);

    public void ChangeB() => Change(CgPosition.B);

    public void ChangeC() => Change(CgPosition.C);

    /// <summary>Writes position and size into the data asset of the picture. Its values for other screens do not change.</summary>
    public override async Task<bool> Save()
    {
        if (nowFullBodyCGAssetMenu is not { } record || stored is not { } original) return false;
        var copy = RecordCopy.Of(record);
        if (!await Cover(() => ChangedRecords.Store(original, copy))) return false;
        CloneAssetMenuInfo(copy, original);
        foot.Say(original.Name == nowImage.OrNull()?.Name ? $"{original.Name} 已儲存" : $"{original.Name} 已儲存，這個角色的所有造型都用它");
        return true;
    }

    /// <summary>Loads the data assets again, because the old objects are outdated. Unsaved changes stay.</summary>
    protected override void OnContentRenewed() => Renew().Forget();

    /// <summary>Opens or closes the tool panel at the lower edge of the screen. Does nothing while the panel is moving.</summary>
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

    async Task Renew()
    {
        await List();
        if (IsRunning && !HasChanges && stored is not null && nowFullBodyCGAssetMenu is { Name: var name } && FindRecord(name) is { } now) Show(now, name);
    }

    async Task Choose()
    {
        if (await TalkEditorTools.ChooseCG() is { } file && await RunTimeEditor.LoadAsset<Sprite>(file) is { } chosen && IsRunning)
            Shown.Sprite = chosen;
    }

    /// <summary>Another picture was put into the slot. Asks the author whether to use it, and restores the old one if not.</summary>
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

    /// <summary>Copies position and size from the picture's data asset. If there is none, asks the author whether to create it.</summary>
    async Task LoadNowAssetMenu()
    {
        stored = null;
        if (nowImage.OrNull()?.Name is not { } name || name == Placeholder) return;
        if (FindRecord(name) is null)
        {
            if (!await RunTimeEditor.DisplayDialog(Title, "找不到立繪的存檔，是否新增此立繪的檔案", "是", "否") || RunTimeEditor.CreateAssetMenuInstance<FullBodyCGAssetMenu>() is not { } made)
                return;
            made.name = name;
            if (!await RunTimeEditor.CreateAsset(made, $"{CG_ASSET_PATH}/{name}.asset")) return;
            await List();
        }
        if (FindRecord(name) is { } found) Show(found, name);
    }

    void Show(FullBodyCGAssetMenu opened, string name)
    {
        (stored, nowFullBodyCGAssetMenu) = (opened, RecordCopy.Of(opened));
        nowFullBodyCGAssetMenu.Name = name;
        SetAssetData();
    }

    /// <summary>
    /// Returns the data asset of a picture; null if there is none. All outfits and faces of a character can share one data asset, under several names.
    /// </summary>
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

    /// <summary>Moves the picture while the author drags it, and changes its size with the mouse wheel.</summary>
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
    {
        record.talkSceneOffset = Round(record.talkSceneOffset, Shown.Transform.LocalPosition - Origin, 2);
        record.talkSceneImageScale = Round(record.talkSceneImageScale, Shown.Transform.LocalScale, 4);

        // Positions on the screen are not exact: without rounding, files would contain numbers such as 74.99997. An unchanged number keeps all its digits.
        static Vector3 Round(Vector3 before, Vector3 now, int digits)
        {
            for (var axis = 0; axis < 3; axis++)
                if (MathF.Abs(now[axis] - before[axis]) > MathF.Pow(10, -digits) / 2) before[axis] = MathF.Round(now[axis], digits);
            return before;
        }
    }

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
        Shown.Transform.LocalPosition = Origin + new Vector3(Read(across, "往右", place.X), Read(up, "往上", place.Y), 0);
        var percent = Read(size, "大小", scale.X * 100, LeastSize * 100, MostSize * 100);
        if (percent != scale.X * 100) Shown.Transform.LocalScale = new Vector3(new Vector2(percent / 100), 1);
        Follow(record);

        // The field shows a rounded number. If the author has not changed it, the exact value stays.
        static float Read(InputField field, string label, float before, float min = -MostOffset, float max = MostOffset)
            => field.Value == Say(before) ? before : TypedNumber.Read(field.Value, label, min, max) ?? before;
    }
}
