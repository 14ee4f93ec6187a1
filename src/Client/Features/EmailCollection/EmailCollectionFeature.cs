namespace Glyphora.Client.Features.EmailCollection;

/// <summary>Now and then asks players who have given no email address for one, and pays for it.</summary>
public sealed class EmailCollectionFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEmailCollectPopup;

    protected override void Register()
    {
        AutoPopups.Add(PopupStep.EmailCollection, () =>
            TZEmailCollectManager.CheckAvailable &&
            TZWindowManager.Instance?.ShowUGUIMonolith<TZEmailCollectPopup>() != null);
        Facts.Tell("email", () => App.Player.Email);
    }
}
