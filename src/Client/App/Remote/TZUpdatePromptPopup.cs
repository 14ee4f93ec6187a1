namespace Glyphora.Client;

/// <summary>Tells the player that there is a new version, with a button that leads to it.</summary>
public sealed class TZUpdatePromptPopup : Popup
{
    CloseButton closeButton = null!;
    SceneObject branch = null!;
    Uri? currentUrl;

    public override void Build(Ui ui) => ui.Card(card => card
        .Title(out _, "update_available_upper", "NEW VERSION")
        .Close(out closeButton, Close)
        .Tree(out branch)
        .Text(out _, "update_available_text",
            "A new version of #game-name is here. Update now to enjoy it at its best!")
        .Primary(out _, "update_upper", "UPDATE", Open));

    /// <summary>Whether the player has to update, so that the popup can't be closed.</summary>
    public bool MustUpdate => !closeButton.Object.IsOn;

    public void Setup(Uri url, bool mustUpdate)
    {
        currentUrl = url;
        closeButton.Object.IsOn = !mustUpdate;
        Get<VLMWindow>()?.BackButtonCanClose = !mustUpdate;
    }

    protected override void OnStart() => GrowingTree.Grow(branch);

    /// <summary>Opens the page of the new version. The popup stays, in case the page didn't open.</summary>
    void Open()
    {
        if (currentUrl != null)
            Stage.Host.Open(currentUrl);
    }
}
