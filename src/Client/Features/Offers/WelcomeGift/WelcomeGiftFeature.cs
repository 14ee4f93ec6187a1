namespace Glyphora.Client.Features.Offers;

/// <summary>Coins for who is new.</summary>
public sealed class WelcomeGiftFeature : Feature
{
    public override bool IsInProduct => true;

    protected override void Register()
    {
        AddManager<TZWelcomeGiftManager>();
        AutoPopups.Add(PopupStep.WelcomeGift, () => TZWelcomeGiftManager.Instance?.ShowWelcomeGiftPopup() == true);
    }
}
