/*
 * Shows the progress of extra words towards a target as a bar and a count, and pays coins once the
 * target is reached. Build creates the controls; UpdateUI then sets them from the stored progress
 * and the economy's values, when the window is enabled and again after the coins have flown.
 * Collecting updates the progress and credits the coins before their flight starts.
 * ExtraWordsAnimationControl owns the coins over the basket, and UpdateUI starts or stops them.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client;

/// <summary>
/// Shows the basket in products without a list of extra words. The words fill it, and a full one pays coins.
/// </summary>
public sealed class TZExtraWordsPopup : Popup
{
    const float BasketSize = 300;

    ExtraWordsAnimationControl collectAnimation = null!;
    ProgressBar progress = null!;
    Label textProgress = null!, rewardAmount = null!, uncollectable = null!;
    PushButton buttonCollect = null!;

    /// <summary>
    /// A target of 0 or less doesn't count as full, though any progress would reach it.
    /// </summary>
    public static bool IsFull => Prefs.ExtraProgress >= Econ.ExtraWordsTarget && Econ.ExtraWordsTarget > 0;

    static GameEcon Econ => App.GetGameEcon();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Opens this window, or the list of extra words if the product has one.</summary>
    public static void ShowTheProducts()
    {
        if (Meta.SupportsExtraWordsList)
            TZExtraWordsFoundPopup.Show();
        else
            Meta.ShowUGUIMonolith<TZExtraWordsPopup>();
    }

    public override void Build(Ui ui) => ui.Offer(card => card
        .Title(out _, "extra_words_upper", "EXTRA WORDS")
        .Close(out _, Close)
        .Own("Basket", new(BasketSize, BasketSize + 70), BuildBasket)
        .Row(row => row.Art(out _, "coin", 84).Number(out rewardAmount, size: 76), gap: 14)
        .Progress(out progress, width: 640)
        .Heading(out textProgress)
        .Text(out uncollectable, "extra_words_fill", "Words that aren't on the board fill your basket.")
        .Answers(answers => answers
            .Quiet(out _, "help_upper", "HELP", OnClick_Info)
            .Primary(out buttonCollect, "collect_upper", "COLLECT", OnClick_Collect)));

    protected override void OnEnable() => UpdateUI();

    void BuildBasket(SceneObject place)
    {
        var basket = new SceneObject("Picture", place) { Y = -35, Size = new(BasketSize) };
        var coins = new SceneObject("Coins", place) { SiblingIndex = 0, Y = 20 };
        basket.Add(new Artwork { Name = "basket" });
        collectAnimation = coins.Add(new ExtraWordsAnimationControl(coins));
    }

    void UpdateUI()
    {
        rewardAmount.Text = Econ.ExtraWordsReward.ToString(Econ.NumberFormatInt, Localization.Numbers);
        textProgress.Text = $"{Prefs.ExtraProgress}/{Econ.ExtraWordsTarget}";
        // A progress of 5 with a target of 20 fills 0.25, and 30 gives 1.5, which is cut to 1.
        // Without a positive target the division is skipped.
        progress.Fill = Econ.ExtraWordsTarget > 0 ? Math.Min((float)Prefs.ExtraProgress / Econ.ExtraWordsTarget, 1) : 0;
        buttonCollect.Object.IsOn = IsFull;
        buttonCollect.IsInteractable = true;
        uncollectable.Object.IsOn = !IsFull;
        if (IsFull)
            collectAnimation.PlayAnimation();
        else
            collectAnimation.StopAnimation();
    }

    void OnClick_Collect()
    {
        if (!IsFull || !buttonCollect.IsInteractable)
            return;

        // Refuses a second click while the coins fly. UpdateUI runs after the flight and makes the
        // button work again.
        buttonCollect.IsInteractable = false;
        // Taken once, before the progress is updated, so that the credit and the flight use the
        // same amount.
        var reward = Econ.ExtraWordsReward;
        MainController.UpdateExtraWordProgress();
        CurrencyController.CreditBeforeShow(reward, "Extra Words");

        collectAnimation.StopAnimation();
        CoinGrid.Play(Object, reward, from: collectAnimation.Object, then: UpdateUI);
    }

    void OnClick_Info()
    {
        Meta.ShowUGUIMonolith<TZExtraWordsInfoPopup>()?.Init(ShowTheProducts);
        Close();
    }
}

/// <summary>Coins spring from the full basket, and then rise and fall above it in a wave.</summary>
public sealed class ExtraWordsAnimationControl : Component
{
    const int Coins = 5;
    const float SpringSeconds = 1.166f, Swell = 22, Reach = 190;

    readonly SceneObject[] coins;

    /// <summary>
    /// The coins start at scale 0, so they stay out of sight until PlayAnimation grows them.
    /// </summary>
    public ExtraWordsAnimationControl(SceneObject place) => coins =
    [
        .. Enumerable.Range(0, Coins).Select(_ =>
            new SceneObject("Coin", place) { Size = new(88), Scale = default, IsCalm = true }
                .Add(new Artwork { Name = "coin" }).Object),
    ];

    public float WaveSpeed { get; init; } = 0.7f;

    public void PlayAnimation()
    {
        foreach (var (i, coin) in coins.Index())
        {
            // The angles go from 0.82π for the first coin to 0.18π for the fifth, so the middle
            // one (i = 2) stands at 0.5π.
            var rest = Geometry.OnCircle(default, Reach, MathF.PI * (0.82f - 0.16f * i));
            // Each coin springs for 0.583 s and starts about 0.117 s after the one before, so the
            // fifth comes to rest after about 1.05 s.
            var (delay, seconds) = (i * SpringSeconds / (2 * Coins), SpringSeconds / 2);
            // UpdateUI may start the animation while it already runs, so the old tweens have to
            // end before the coin is put back.
            coin.StopTweens();
            coin.Position = default;
            coin.Grow(1, seconds, Ease.OutBack, from: 0).After(delay);
            coin.Move(new(rest.X, rest.Y - 50), seconds, Ease.OutBack).After(delay)
                .Then(() => coin.Rise(Swell, 0.5f / WaveSpeed, Ease.InOutSine).Yoyo());
        }
    }

    public void StopAnimation()
    {
        foreach (var coin in coins)
        {
            // Without this the wave would go on while the coin shrinks.
            coin.StopTweens();
            coin.Grow(0, 0.3f, Ease.InBack);
        }
    }
}
