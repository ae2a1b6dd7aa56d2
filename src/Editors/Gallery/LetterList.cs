namespace Kelto.Editors;

/// <summary>Fills a list with sample mails. The list creates only as many rows as are visible, and reuses them while the user scrolls.</summary>
public sealed class LetterList : Component, IListSource
{
    static readonly string[] titles = ["渡口的燈", "霧嶺鐘聲", "工坊來信", "溫泉請帖", "遠方的帖子", "山路改道"];

    public int GetItemCount() => 60;

    public void SetCell(SceneObject cell, int index)
    {
        cell.Child("Title")!.Get<Text>()!.Value = titles[index % titles.Length];
        cell.Child("Note")!.Get<Text>()!.Value = $"第 {index + 1} 封";
    }

    protected override void OnStarted()
    {
        var list = Get<RecycledList>()!;
        list.Source = this;
        list.Reload();
    }
}
