/*
 * Turns the player's pass progress into a paged view of levels and rewards. The control calls
 * SetSeason first, which stores levels, price and end time without redrawing the slides; Refresh
 * then stores the pass, updates the header and buttons, and picks a page. Refresh and the arrows
 * both end in SetSlideInfo, which fills the current slide and its two neighbours from the stored
 * levels and pass. Button taps go back to the control, which calls Refresh again after a purchase
 * or claim.
 */
namespace Kelto.MainScene;

/// <summary>Page of the battle pass. It shows five levels at a time as milestones on a picture of a road, with the rewards below them.</summary>
public sealed class BattlePassUI : UIView<BattlePassUIControl>
{
    const int PageSize = 5;

    [Authored] public Image m_bannerImage = null!, m_expFill = null!;
    [Authored] public Text m_seasonName = null!, m_timeLeft = null!, m_expLevel = null!, m_expText = null!;
    [Authored] public PublicButton m_purchaseButton = null!, m_takeAllButton = null!;
    [Authored] public SlideShow m_slideShow = null!;
    [Authored] public BattlePassUI_Slide[] slides = [];

    /// <summary>Bright part of the road that leads to the first visible level. It is visible if the player has reached this level.</summary>
    [Authored] public SceneObject reachedRoad = null!;

    BattlePassItemInfo[] levels = [];
    Pass pass = new();
    DateTime end;
    int page, price;

    /// <summary>
    /// Index of the last page, from 0: 30 levels give 29 / 5 = 5. With no levels, -1 / 5 truncates
    /// to 0, so neither arrow is allowed.
    /// </summary>
    int LastPage => (levels.Length - 1) / PageSize;

    public override void Initialize(SceneObject? setRootUI, BattlePassUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        // The note is built at the tap, so it uses the end time from the latest SetSeason.
        // DateTime.MaxValue stands for a season without an end date and leaves the note empty.
        m_purchaseButton.SetBtnListener(() => SpecialOfferTools.ConfirmPayment(ConstData.PASS_ARTICLE_ID, () => uiControl.OnPurchase().Forget(),
            end == DateTime.MaxValue ? "" : $"\n這一季在{end:M月d日HH:mm}結束，那時還沒到的等級拿不到獎勵。"));
        m_takeAllButton.SetBtnListener(() => uiControl.OnTakeAll().Forget());
        m_slideShow.SetMoveLeftAction(() => SetSlideInfo(page - 1));
        m_slideShow.SetMoveRightAction(() => SetSlideInfo(page + 1));
        Hide(false);
    }

    public void SetSeason(PassTypePreset season, Sprite? banner, BattlePassItemInfo[] levels, int price)
    {
        (this.levels, this.price, end) = (levels, price, season.endDate == "" ? DateTime.MaxValue : season.GetEndTime());
        (m_seasonName.Value, m_bannerImage.Sprite) = (season.name, banner);
    }

    /// <summary>Shows the player's progress and moves to the next unclaimed reward.</summary>
    /// <param name="animatesUnlocks">True animates the levels that have just been unlocked.</param>
    public void Refresh(Pass pass, bool animatesUnlocks)
    {
        this.pass = pass;
        m_expLevel.Value = $"當前LV {pass.Level}";
        m_expText.Value = pass.Level == levels.Length ? "最高等級" : $"{pass.Exp} / {ExpTypePreset.Instance.GetNeedExp((int)ExpType.PassExp, pass.Level)}";
        m_expFill.FillAmount = ExpTypePreset.Instance.GetShare((int)ExpType.PassExp, pass.Level, (uint)pass.Exp);
        m_purchaseButton.SetBtnText(pass.UnlockExtra ? "已購買" : $"以TWD{price}購買");
        m_purchaseButton.SetBtnState(pass.UnlockExtra ? PublicButton.ButtonState.Disable : PublicButton.ButtonState.Default);
        var isWaiting = pass.NormalReceivedLevel < pass.Level || pass.UnlockExtra && pass.ExtraReceivedLevel < pass.Level;
        m_takeAllButton.SetBtnState(isWaiting ? PublicButton.ButtonState.Highlight : PublicButton.ButtonState.Disable);
        // With the paid pass, the paid track decides which page opens, even if the free track is
        // at another level.
        var taken = pass.UnlockExtra ? pass.ExtraReceivedLevel : pass.NormalReceivedLevel;
        // The number of claimed levels is also the index of the next one: 5 claimed gives index 5,
        // so page 1. The outer Max keeps the page at 0 when there are no levels.
        SetSlideInfo(Math.Max(Math.Min(taken + 1, levels.Length - 1) - 1, 0) / PageSize, animatesUnlocks);
    }

    protected override void OnUpdate() => m_timeLeft.Value = end == DateTime.MaxValue ? "" : SpecialOfferTools.CountDown(end, GameTimeController.Now);

    /// <summary>
    /// Does not check the range itself; callers must pass a page from 0 to LastPage.
    /// </summary>
    void SetSlideInfo(int i_targetInfoIndex, bool animatesUnlocks = false)
    {
        page = i_targetInfoIndex;
        m_slideShow.AllowMovingLeft(page > 0);
        m_slideShow.AllowMovingRight(page < LastPage);
        slides[m_slideShow.GetPrevSlideIndex()].SetInfo(GetPage(page - 1), pass);
        slides[m_slideShow.GetNextSlideIndex()].SetInfo(GetPage(page + 1), pass);
        slides[m_slideShow.GetCurrentSlideIndex()].SetInfo(GetPage(page), pass, animatesUnlocks);
        // Page 1 starts with the sixth level, so its road lights up from level 6: 5 < 6.
        reachedRoad.ActiveSelf = page * PageSize < pass.Level;
    }

    /// <summary>
    /// A negative Skip skips nothing, so page -1 must take 0 levels or it would repeat the first
    /// page. A page past the end is empty too, and its slide hides all items.
    /// </summary>
    BattlePassItemInfo[] GetPage(int page) => [.. levels.Skip(page * PageSize).Take(page < 0 ? 0 : PageSize)];
}
