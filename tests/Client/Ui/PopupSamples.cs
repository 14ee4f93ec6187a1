using Glyphora.Client.Ui;

namespace Glyphora.Client.Tests.Ui;

/// <summary>How popups are set up for the contact sheets, if what they show comes from whoever asks for them.</summary>
static class PopupSamples
{
    /// <summary>The last message is the one on the sheet, but the texts of all are looked for.</summary>
    static readonly Action<SceneObject>[] Known =
    [
        For<LevelCompletePopup>(popup => popup.ShowWithEffects(skip: true)),
        For<TZDailyChestRewardPopup>(popup => popup.Setup(App.GetGameEcon().DCRChestEcon[2], skip: true, then: () => { })),
        For<TZGiftRewardPopup>(popup => popup.Setup(GiftRewardSource.DailyBonusRegular)),
        For<TZMessagePopup>(popup => popup.SetupPurchaseFail()),
        For<TZMessagePopup>(popup => popup.SetupInternetRequired()),
        For<TZMessageFlyout>(popup => popup.SetupMessage(
            string.Format(Localization.Localize("member_no_longer_co_leader"), "Willow"))),
        For<TZMessageFlyout>(popup => popup.SetupMessage(
            string.Format(Localization.Localize("member_promoted_co_leader"), "Willow"))),
        For<FTUXFeatureWindow>(window => window.Setup(
            Localization.Localize("interaction_ftux_pick"), Localization.Localize("gotit_upper"), [])),
        For<FTUXFeatureWindow>(window => window.Setup(
            Localization.Localize("interaction_ftux_shufflehint"), Localization.Localize("gotit_upper"), [])),
        For<DynamicToolTip>(tip => tip.ShowToolTip(
            new("Target") { Size = new(100) }, Localization.Localize("dictionary_locked_tooltip"))),
    ];

    public static void SetUp(SceneObject window)
    {
        foreach (var setUp in Known)
            setUp(window);
    }

    static Action<SceneObject> For<T>(Action<T> setUp) where T : Component => window =>
    {
        if (window.Get<T>() is { } popup)
            setUp(popup);
    };
}
