/*
 * Plays the arrival of a bought bundle over the level and grants nothing itself. OnStart runs
 * Collect, which first sets the tools' badges back to the counts before the purchase, then lets
 * the coins fly, then sends the tokens one by one with Fly, each raising its badge as it lands. At
 * the end Collect records that the show was seen and closes the popup.
 */
using System.Collections;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Shows how the goods of a top-up arrive: coins fly to the balance, and tokens to their tools. The player has them
/// already.
/// </summary>
public sealed class TZTopUpQuickBuyCollectPopup : Popup
{
    const float FlightSeconds = 0.3f, BetweenTokens = 0.3f;

    /// <summary>
    /// TZTopUpQuickBuyTooltipUI sets this when it opens the popup. It has to be there before
    /// Collect starts, which takes the amounts from it.
    /// </summary>
    public PurchaseModel Bundle { get; set; } = new();

    /// <summary>
    /// The tools for which tokens were bought: each with the token's picture, how many were bought, and how many the
    /// player has now.
    /// </summary>
    List<(RoundButton Button, string Picture, int Bought, int Owned)> Tools =>
    [
        .. Tool(LevelEntry.Hint, Currency.Hints, Bundle.Hints_A),
        .. Tool(LevelEntry.Picker, Currency.PickerHints, Bundle.Hints_C),
        .. Tool(LevelEntry.Wand, Currency.MegaHints, Bundle.Hints_B),
    ];

    static Group? LevelCoins => LevelScreen.Instance?.Find(LevelEntry.Coins)?.GetOrAdd<Group>();

    public override void Build(Ui ui)
    {
        // The back button can't close the popup, because Collect does so itself after its last
        // step.
        ui.Window.Add(new VLMWindowSetting
        {
            BackgroundType = TZWindowBackgroundType.Invisible, BackButtonCanClose = false,
        });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
    }

    protected override void OnStart() => Run(Collect());

    /// <summary>
    /// Collect hides the level's coins and doesn't bring them back, so this does, even if the popup
    /// goes away early.
    /// </summary>
    protected override void OnDisable() => LevelCoins?.Alpha = 1;

    /// <summary>
    /// Gives a list of one or none, so that a tool that isn't in the level, or got no tokens,
    /// simply drops out of Tools.
    /// </summary>
    static IEnumerable<(RoundButton, string, int, int)> Tool(LevelEntry entry, Currency tokens, decimal bought) =>
        LevelScreen.Instance?.Find(entry)?.Get<RoundButton>() is { } button && bought > 0
            ? [(button, tokens.Picture, (int)bought, (int)tokens.Balance())]
            : [];

    IEnumerator Collect()
    {
        // Tools builds a new list from the balances at each read. One read keeps the counts the
        // same for the whole show.
        var tools = Tools;
        foreach (var (button, _, bought, owned) in tools)
            button.Badge = owned > bought ? $"{owned - bought}" : "";

        Sound.Play("StoreBell");
        yield return Wait.Seconds(0.2f);
        LevelCoins?.Alpha = 0; // the flying coins bring a balance of their own
        yield return CoinGrid.Play(Object, Bundle.Credits);

        foreach (var (button, picture, bought, owned) in tools)
        {
            // Counts up to the true balance: with 3 bought and 5 owned, the badge starts at 2, and
            // the tokens bring 3, 4 and 5.
            for (var left = bought - 1; left >= 0; left--)
            {
                Fly(picture, button, count: owned - left);
                yield return Wait.Seconds(BetweenTokens);
            }
        }

        // A token needs 0.5 seconds to grow and land. The last one has had 0.3 by now, and these
        // 0.6 make sure that its badge is written before UpdateDisplay.
        yield return Wait.Seconds(2 * FlightSeconds);
        tools.ForEach(tool => tool.Button.Get<HintTool>()?.UpdateDisplay());
        TZTopUpQuickBuyManager.AdBannerRemoved = true;
        Close();
    }

    void Fly(string picture, RoundButton button, int count)
    {
        var token = new SceneObject("Token", Object) { Size = new(190) };
        token.Add(new Artwork { Name = picture });
        token.Sequence()
            .Append(token.Grow(1, 0.2f, Ease.OutBack, from: 0))
            .Append(token.Fly(button.Object, FlightSeconds, Ease.OutSine))
            .Join(token.Grow(0.5f, FlightSeconds))
            .Call(() =>
            {
                token.IsOn = false;
                button.Badge = $"{count}";
                button.Object.Punch(by: 0.25f, seconds: 0.35f);
                Sound.Play("Plop");
            });
    }
}
