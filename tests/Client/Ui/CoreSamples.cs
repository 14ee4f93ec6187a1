/*
 * Lists popups as samples, each with the call that gives it something to show. Two entries need
 * more than that and add it in a `with`: one a Before step that fills the feature menu, others a
 * longer or shorter Seconds. Words are looked up by key through Localization, so they follow the
 * language in force when a popup is set up.
 */
using Glyphora.Client.Features.DailyChest;
using Glyphora.Client.Spare;

namespace Glyphora.Client.Tests;

sealed class CoreSamples : IPopupSamples
{
    /// <summary>
    /// Every read builds a new list. Bulb and Text are used inside the lambdas, so
    /// MainController.Instance has to exist when a popup is set up, not yet when the list is read.
    /// </summary>
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<LevelCompletePopup>(popup =>
        {
            TZDailyChestRewardManager.Instance.CountLevel();
            popup.ShowWithEffects(skip: true);
        }),
        Sample.Of<TZGiftRewardPopup>(popup => popup.Setup(GiftRewardSource.DailyBonusRegular)),
        Sample.Of<TZChestRevealPopup>(popup => popup.Init([new(GiftRewardType.COINS, 250)], default, chestSize: 4))
            with { Seconds = 3 },
        Sample.Of<TZFeatureMenu>() with { Before = FillMenu },
        Sample.Of<TZMessagePopup>(popup => popup.SetupPurchaseFail()),
        Sample.Of<TZMessagePopup>(popup => popup.SetupInternetRequired()),
        Sample.Of<TZMessagePopup>(Award) with { Seconds = 2 },
        Sample.Of<TZMessageFlyout>(popup => popup.SetupMessage(AboutWillow("member_no_longer_co_leader"))),
        Sample.Of<TZMessageFlyoutAlt>(popup => popup.SetupMessage(AboutWillow("member_promoted_co_leader"))),
        Sample.Of<FTUXFeatureWindow>(window => window.Setup(Text("interaction_ftux_pick"), Text("gotit_upper"), [])),
        Sample.Of<FTUXFeatureWindow>(window =>
            window.Setup(Text("interaction_ftux_shufflehint"), Text("gotit_upper"), [Bulb])),
        Sample.Of<DynamicToolTip>(tip => tip.ShowToolTip(Bulb, Text("dictionary_locked_tooltip"))),
    ];

    static SceneObject Bulb => MainController.Instance!.HintButtonRoot!;

    static void Award(TZMessagePopup popup)
    {
        // The amount stands in the sentence, in collectAmount and in ShowAward; change it in all
        // three or the popup contradicts itself.
        popup.SetupMessage(
            Text("award_upper"), Text("you_have_been_gifted").Replace("{0}", "250"), [true, false],
            [Text("collect_upper"), ""], collectAmount: 250);
        popup.ShowAward("coin", "250");
    }

    /// <summary>Items of every kind.</summary>
    static void FillMenu()
    {
        var waiting = new FeatureMenuItemConfig("spiral-calendar", Text("daily_challenge_upper"), () => { })
        {
            FeatureActionable = true,
        };
        // The Pets item is a copy of this one, so it keeps FeatureActionable and the empty action
        // and differs in picture, name and icons.
        FeatureMenu.Replace(MenuEntry.DailyChallenge, _ => waiting);
        FeatureMenu.Replace(MenuEntry.Pets, _ => waiting with
        {
            ItemSprite = "fox",
            FeatureNameText = "Pets",
            CustomActionableIcons = ["pet-food", "gem-stone"],
        });
        FeatureMenu.Replace(MenuEntry.Categories, _ => new("card-index", Text("categories_upper"), () => { })
        {
            Enabled = false, FeatureUnlockLevel = 150,
        });
    }

    static string Text(string key) => Localization.Localize(key);

    static string AboutWillow(string key) => string.Format(Text(key), "Willow");
}
