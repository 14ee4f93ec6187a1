using Glyphora.Client.Features.Tickets;

namespace Glyphora.Client.Features.MysteryGift;

/// <summary>Decides when the gift is announced, and when the player gets it.</summary>
public sealed class MysteryGiftManager
{
    bool recentlyLeveledUp;

    public static MysteryGiftManager Instance => Stage.One<MysteryGiftManager>();

    static GameEcon Econ => App.GetGameEcon();

    static bool IsTrialOpen => TZSubscriptionManager.WillGetPackageFreeTrial(SubScriptionType.GOLDEN_TICKET) &&
        !TZSubscriptionManager.GoldenKinds.Any(TZSubscriptionManager.HasSubscribed);

    /// <summary>
    /// Shows the gift at its level, each time that a scene opens there, until the player has received it.
    /// </summary>
    public static bool OnSceneChange()
    {
        if (App.Player.Level != Econ.MysteryGiftUnlockLevel || App.Player.Properties.MysteryGiftReceived ||
            !IsTrialOpen || TZWindowManager.Instance is not { } windows)
            return false;

        if (Product.Current.IsLikeGlyphora)
            windows.ShowUGUIMonolith<KLVMysteryGiftPopup>();
        else
            windows.ShowUGUIMonolith<TZMysteryGiftPopup>();
        return true;
    }

    public void OnPlayerLevelUp() => recentlyLeveledUp = true;

    public void OnGameSceneBegan()
    {
        var level = App.Player.Level;
        var goal = Econ.MysteryGiftUnlockLevel;
        var interval = Econ.MysteryGiftFlyoutLevelInterval;
        if (recentlyLeveledUp && level < goal && interval != 0 && level % interval == 0 && IsTrialOpen)
        {
            MysteryGiftFlyoutMessage.ShowMessage(string.Format(
                Texts.Say("mystery_gift_reach_level", "Reach Level {0} to receive a Mystery Gift!"), goal));
        }

        recentlyLeveledUp = false;
    }
}
