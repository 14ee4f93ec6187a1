namespace Glyphora.Client.Features.MysteryGift;

/// <summary>
/// A present that comes at a certain level. In Glyphora, it contains the free trial of the golden ticket.
/// </summary>
public sealed class MysteryGiftFeature : Feature
{
    public const string Picture = "mystery-gift";

    protected override void Register()
    {
        Painters.Pictures.Add(Picture, TZMysteryGiftPopup.PaintBox);
        GameFlow.Current.OnPlayerLevelUp.Add(_ => MysteryGiftManager.Instance.OnPlayerLevelUp());
        GameFlow.Current.OnGameSceneBegan.Add(_ => MysteryGiftManager.Instance.OnGameSceneBegan());
        AutoPopups.Add(PopupStep.MysteryGift, MysteryGiftManager.OnSceneChange);
        Facts.Tell("mystery gift", () => App.Player.Properties.MysteryGiftReceived);
    }
}
