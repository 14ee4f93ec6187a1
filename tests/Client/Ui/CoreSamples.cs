using Glyphora.Client.Features.DailyChest;

namespace Glyphora.Client.Tests;

sealed class CoreSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<LevelCompletePopup>(popup =>
        {
            TZDailyChestRewardManager.Instance.CountLevel();
            popup.ShowWithEffects(skip: true);
        }),
        Sample.Of<TZGiftRewardPopup>(popup => popup.Setup(GiftRewardSource.DailyBonusRegular)),
        Sample.Of<TZMessagePopup>(popup => popup.SetupPurchaseFail()),
        Sample.Of<TZMessagePopup>(popup => popup.SetupInternetRequired()),
        Sample.Of<TZMessageFlyout>(popup => popup.SetupMessage(AboutWillow("member_no_longer_co_leader"))),
        Sample.Of<TZMessageFlyoutAlt>(popup => popup.SetupMessage(AboutWillow("member_promoted_co_leader"))),
        Sample.Of<FTUXFeatureWindow>(window => window.Setup(Text("interaction_ftux_pick"), Text("gotit_upper"), [])),
        Sample.Of<FTUXFeatureWindow>(window =>
            window.Setup(Text("interaction_ftux_shufflehint"), Text("gotit_upper"), [Bulb])),
        Sample.Of<DynamicToolTip>(tip => tip.ShowToolTip(Bulb, Text("dictionary_locked_tooltip"))),
    ];

    static SceneObject Bulb => MainController.Instance!.HintButtonRoot!;

    static string Text(string key) => Localization.Localize(key);

    static string AboutWillow(string key) => string.Format(Text(key), "Willow");
}
