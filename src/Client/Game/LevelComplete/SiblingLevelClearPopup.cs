namespace Glyphora.Client;

/// <summary>
/// The window after a level of Glyphora's sibling products. It has buttons that lead to the store and, in some
/// products, to a special scene. After a daily challenge it has no bar, and its button collects the reward.
/// </summary>
public abstract class SiblingLevelClearPopup(LevelCompletePopup host) : TZLevelClearPopup(host)
{
    protected static bool IsChallenge => LevelContext.Current.IsPlayingDailyChallenge;

    /// <summary>Seconds from the start of the show's last step until the buttons at the top come in.</summary>
    protected abstract float TopBarDelay { get; }

    protected override bool WaitsForBar => true;

    protected override LevelBar? Bar => IsChallenge ? null : base.Bar;

    protected override string NextStep => IsChallenge ? Texts.Say("collect_upper", "COLLECT") : base.NextStep;

    protected override Sequence PlayConcludingAnimation()
    {
        var show = base.PlayConcludingAnimation();
        if (IsChallenge)
            return show;

        show.Insert(TopBarDelay, AddStoreButton());
        if (Stage.Scenes.Knows(Meta.GetSceneNameFromSceneType(SceneType.Special)))
            show.Insert(TopBarDelay, AddVozazesButton());
        return show;
    }

    /// <summary>Lets the earned amount shrink for a moment, as if something had left it.</summary>
    protected Sequence Squeeze(Sequence show, float until) => show
        .Insert(0, Earned.Grow(0.85f, 0.1f, Ease.OutCirc))
        .Insert(until, Earned.Grow(1, 0.1f, Ease.OutCirc));

    /// <summary>
    /// Lets the balance of coins come in from above. It leaves out the coins of a gift that is still to be opened.
    /// </summary>
    Tween AddStoreButton()
    {
        var coins = CurrencyStatView.AddOnTop(Object, Currency.Coins, OpenStore);
        if (Bar?.Content.FirstOrDefault(thing => thing.Reward.Type == GiftRewardType.COINS) is { } inGift)
        {
            coins.AutoUpdate = false;
            coins.Text.Set(inGift.StartBalance);
        }

        var y = Currency.Coins.Position.Y;
        return coins.Object.MoveY(y, 0.25f, Ease.OutQuad, from: coins.Object.Y = -y);
    }

    static void OpenStore()
    {
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.store_lc_button;
        PopupActions.Current.Store?.Invoke();
    }

    Tween AddVozazesButton()
    {
        var place = new SceneObject("Vozazes", Object)
        {
            Anchor = new(0.5f, 1), Y = LevelPlace.TopRowY, Size = new(LobbyPlace.Disc), Scale = default,
        };
        place.Add(new RoundButton { Picture = "basket" }).Clicked += OnClickVozazes;
        return place.Grow(1, 0.3f, Ease.OutBack);
    }

    void OnClickVozazes()
    {
        CloseAndGoToScene(SceneType.Special);
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.twn_level_clear_vozaze_button;
    }
}
