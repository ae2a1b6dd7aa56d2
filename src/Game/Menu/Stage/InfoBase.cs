namespace Kelto;

/// <summary>A point on the road of a map: it stands for a row of a table, and for what the player has reached of it.</summary>
public abstract class InfoBase<T> : Component
{
    const float RoadWidth = 78, Bend = 20;

    [Authored] public Button m_btn = null!;
    [Authored] public Text m_name = null!;
    [Authored] public Image? m_image;

    /// <summary>The sign on the road: whom one meets there.</summary>
    [Authored] public RectTransform point = null!;
    [Authored] public Image face = null!;

    /// <summary>Every second point brings the next two bends of the road.</summary>
    [Authored] public Image road = null!;

    readonly Latest portrait = new();

    /// <summary>The row.</summary>
    public int ID { get; private set; }

    public T? Data { get; protected set; }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>Of a point in its row.</summary>
    /// <param name="isLeft">On which side of the road it lies.</param>
    public static Vector2 PlaceOf(bool isLeft) => new(RoadWidth + (isLeft ? -Bend : Bend), 0);

    public virtual void SetPresetData(int id)
    {
        ID = id;
        SetName(id);
    }

    public abstract void SetName(int id);

    /// <summary>Looks like the chosen one. The action runs when it does.</summary>
    public abstract void OnSelected(Action? completed);

    /// <summary>Looks like all others again.</summary>
    public abstract void OnDefault(Action? completed);

    /// <param name="pointsLeft">How many the road still has, this one included. It ends at the last.</param>
    public void StandOnRoad(bool isLeft, int pointsLeft, Sprite picture)
    {
        point.AnchoredPosition = PlaceOf(isLeft);
        road.Object.ActiveSelf = !isLeft;
        road.Sprite = picture;
        road.FillAmount = (pointsLeft - 0.5f) / 2;
        // Points of different kinds stand in one row.
        Transform.MoveToLast();
    }

    protected void ShowFace(string picture) => portrait.Take(AddressableTools.LoadAssetSpriteAsync(picture, ReleaseMode.Default), sprite => face.Sprite = sprite).Forget();
}
