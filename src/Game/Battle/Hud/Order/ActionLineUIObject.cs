using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The displayed turn order: a row with one square for each unit. The next unit is at the right end.</summary>
public sealed class ActionLineUIObject : Component
{
    /// <summary>
    /// Height above the row, in canvas units. A square rises to this height while it moves to another place in the row. If the player drags a square higher
    /// than this, the unit uses its ultimate.
    /// </summary>
    public const float ACTIONLINE_MOVE_HEIGHT = ConstData.ACTIONLINE_MOVE_HEIGHT;
    const float ACTIONLINE_MOVE_SEC = ConstData.ACTIONLINE_MOVE_SEC, ACTIONLINE_MOVE_HEIGHT_SEC = ConstData.ACTIONLINE_MOVE_HEIGHT_SEC, InsertHeight = 50;
    const float RailMargin = 126;
    const int MaxSquares = 10;

    /// <summary>Space that the portraits at both ends of the row need together, in canvas units. The row is scaled to fit between them.</summary>
    const float PortraitsWidth = 900;

    /// <summary>Maximum scale of the row, as a factor. A long row is smaller, so that it fits on the screen.</summary>
    const float MaxScale = 1.15f;

    /// <summary>The square of the unit that has the next turn is larger than the others. This is its scale, as a factor.</summary>
    const float NextSize = 1.45f;

    /// <summary>Background behind the row of squares. Its width changes with the number of squares.</summary>
    [Authored] public RectTransform rail = null!;

    /// <summary>Parent object of the squares of all units.</summary>
    [Authored] public RectTransform moveBar = null!;
    [Authored] public ActionSquare actionRectTemplate = null!;

    /// <summary>Icon that shows when the current unit will have its next turn. It is displayed between two squares of the turn order.</summary>
    [Authored] public SceneObject InsertIcon = null!;
    [Authored] public Image m_insertionImage = null!, m_insertionTypeImage = null!;

    /// <summary>Line that appears while the player drags a square. If the player drags the square above this line, the unit uses its ultimate.</summary>
    [Authored] public RectTransform dropZone = null!;

    /// <summary>Position at which the square of a new unit appears, before it moves to its place in the row.</summary>
    [Authored] public RectTransform newPoint = null!;

    readonly List<ActionSquare> _actionSquareList = [];
    readonly float[] actionXPostionArray = new float[MaxSquares];
    float nowActionXPostion;
    float width;
    ActionSquare? draggedSquare;

    List<ActionSquare> m_actionSquareList
    {
        get
        {
            _actionSquareList.RemoveAll(static square => !square.Exists());
            return _actionSquareList;
        }
    }

    public int Count => m_actionSquareList.Count;

    /// <summary>Index of the first displayed square. During a turn it is 1, because the square of the current unit has left the row.</summary>
    int FirstIndex => Count > 0 && _actionSquareList[0].GetCharacter().Fight.nowActionCharacter is not null ? 1 : 0;

    public void Init()
    {
        var template = actionRectTemplate.Object;
        template.ActiveSelf = false;
        width = template.Rect.Width;
        var first = template.Transform.LocalPosition.X;
        for (var i = 0; i < MaxSquares; i++) actionXPostionArray[i] = first - width * i;
        actionXPostionArray[0] += width * (NextSize - 1) / 2;
        nowActionXPostion = first + 2 * width;
        SetInsertIconVisibility(false);
        dropZone.Object.ActiveSelf = false;
    }

    /// <summary>
    /// Shows a line above the turn order. If the player drags the square above this line, the unit uses its ultimate. The line disappears when the player
    /// releases the square.
    /// </summary>
    public void StartDrag(ActionSquare square)
    {
        if (draggedSquare == square) return;
        (draggedSquare, dropZone.Object.ActiveSelf) = (square, true);
        dropZone.Position = moveBar.ToWorld(new Vector3(square.Transform.LocalPosition.X, ACTIONLINE_MOVE_HEIGHT, 0));
        AudioController.Instance?.PlaySE("pick_up").Forget();
    }

    public void EndDrag(ActionSquare square)
    {
        if (draggedSquare == square) (draggedSquare, dropZone.Object.ActiveSelf) = (null, false);
    }

    public void AddActionSquare(Character unit, Action<Character>? onClick, Action<Character>? onDrag)
    {
        var copy = actionRectTemplate.Object.Copy(moveBar.Object);
        copy.Name = $"{actionRectTemplate.Object.Name}_{unit.BattleID}";
        copy.Transform.LocalPosition = newPoint.LocalPosition;
        copy.ActiveSelf = true;
        copy.Transform.MoveToFirst();
        var (square, pictures) = (copy.Get<ActionSquare>()!, GameManager.GetInstance()?.UISystem);
        square.SetInfo(unit.Appearance.AssetInfo?.battleSImage, pictures?.GetFiveElementSprite(unit.FiveElements), pictures?.GetWeaponTypeSprite(unit.WeaponType), unit.Faction == Faction.Sabrel);
        square.Init(unit, onClick, onDrag);
        m_actionSquareList.Add(square);
    }

    public void SortActionSquareList(List<Character> orderList)
    {
        _actionSquareList.Clear();
        foreach (var unit in orderList)
            if (unit.Appearance.actionSquare.OrNull() is { } square) _actionSquareList.Add(square);
        ReSiblingActionSquareList();
        rail.Width = width * Math.Min(Count - FirstIndex, MaxSquares) + RailMargin;
        Transform.LocalScale = new Vector3(MathF.Min((Canvas.Above(Transform)!.Rect.Width - PortraitsWidth) / rail.Width, MaxScale));
    }

    /// <summary>Sets the render order of the squares. If two squares overlap, the square of the unit with the earlier turn is in front.</summary>
    public void ReSiblingActionSquareList()
    {
        for (var j = Count - 1; j >= 0; j--) _actionSquareList[j].Transform.SiblingIndex = Count - j;
    }

    /// <summary>Moves the square of the current unit to its large portrait, and all other squares one place to the right.</summary>
    public void AllSquareMoveNext(Character? nowCharacter, Action? onComplete)
    {
        for (var j = 0; j < Count; j++)
        {
            var square = _actionSquareList[j];
            if (j == 0 && nowCharacter is not null)
            {
                square.MoveNowActionSquare(nowActionXPostion, nowCharacter.IsWeightChange ? ACTIONLINE_MOVE_HEIGHT : 0, 0, () => square.Object.ActiveSelf = false);
                continue;
            }
            var position = nowCharacter is null ? j : j - 1;
            Show(square, position);
            square.Move(GetX(position), 0, 0, 0);
        }
        onComplete?.Invoke();
    }

    /// <summary>
    /// Moves all squares to their new places. A square that changes its place in the order rises above the row and is invisible on the way, so that it does not
    /// cover the battlefield.
    /// </summary>
    public IEnumerator SquareOrderChangeMove(Action? onComplete)
    {
        foreach (var square in m_actionSquareList)
        {
            if (!square.GetCharacter().IsWeightChange) continue;
            square.Transform.MoveYTo(ACTIONLINE_MOVE_HEIGHT, ACTIONLINE_MOVE_HEIGHT_SEC);
            square.FadeOutAndIn(ACTIONLINE_MOVE_HEIGHT_SEC, ACTIONLINE_MOVE_SEC);
        }
        yield return Wait.Seconds(ACTIONLINE_MOVE_HEIGHT_SEC);

        for (var j = FirstIndex; j < Count; j++)
        {
            Show(_actionSquareList[j], j - FirstIndex);
            _actionSquareList[j].Transform.MoveXTo(GetX(j - FirstIndex), ACTIONLINE_MOVE_SEC);
        }
        yield return Wait.Seconds(ACTIONLINE_MOVE_SEC);

        foreach (var square in m_actionSquareList)
        {
            if (!square.GetCharacter().IsWeightChange) continue;
            square.Transform.MoveYTo(0, ACTIONLINE_MOVE_HEIGHT_SEC);
            square.GetCharacter().IsWeightChange = false;
        }
        yield return Wait.Seconds(ACTIONLINE_MOVE_HEIGHT_SEC);
        onComplete?.Invoke();
    }

    /// <summary>Shows the turn order with the squares of all units at once, without an animation.</summary>
    public void ShowOpening()
    {
        Object.ActiveSelf = true;
        for (var position = 0; position < Count; position++)
        {
            Show(_actionSquareList[position], position);
            _actionSquareList[position].SetLocalPosition(GetX(position), 0, 0);
        }
    }

    /// <summary>Shows an icon at the place that a unit will have in the turn order.</summary>
    /// <param name="order">Number of units that act before this one.</param>
    public void SetInsertIcon(int order, Character unit)
    {
        InsertIcon.Transform.LocalPosition = new Vector3(GetX(order) + width / 2, InsertHeight, 0);
        InsertIcon.Transform.SiblingIndex = Math.Max(0, Count - order - 1);
        m_insertionImage.Sprite = unit.Appearance.AssetInfo?.battleSImage;
        m_insertionTypeImage.Sprite = GameManager.GetInstance()?.UISystem.GetWeaponTypeSprite(unit.WeaponType);
    }

    /// <summary>Keeps the icon of the next place above the raised square of the target, which would cover it.</summary>
    protected override void OnUpdate()
    {
        if (!InsertIcon.ActiveSelf) return;
        var place = InsertIcon.Transform.LocalPosition;
        var raised = m_actionSquareList.Where(square => square.IsRaised && MathF.Abs(square.Transform.LocalPosition.X - place.X) < width);
        InsertIcon.Transform.LocalPosition = place with { Y = InsertHeight + raised.Select(static square => square.Transform.LocalPosition.Y).DefaultIfEmpty().Max() };
    }

    public void SetInsertIconVisibility(bool isVisible) => InsertIcon.ActiveSelf = isVisible;

    public bool IsAnyActionSquareDisappearing() => m_actionSquareList.Exists(static square => square.isDisappearing);

    public void ResetWeightChange() => m_actionSquareList.ForEach(static square => square.GetCharacter().IsWeightChange = false);

    public void EnableBtnInteractable(bool isEnabled) => Object.GetOrAdd<Group>().Interactable = isEnabled;

    /// <summary>Sets the size of a square: the square of the next unit is larger. Hides the squares for which the row has no space.</summary>
    /// <param name="position">Place in the row, counted from 0.</param>
    static void Show(ActionSquare square, int position)
    {
        square.Object.ActiveSelf = position < MaxSquares;
        // Animate the size separately from the position. A new animation of the position stops the old one, and would otherwise stop the change of the size,
        // too.
        Tweens.Drive(square, "size", () => square.Transform.LocalScale, size => square.Transform.LocalScale = size, new Vector3(position == 0 ? NextSize : 1), ACTIONLINE_MOVE_SEC);
    }

    float GetX(int position) => actionXPostionArray[Math.Clamp(position, 0, MaxSquares - 1)];
}
