namespace Glyphora.Client.Features.Offers;

/// <summary>
/// Explains the fast finish. The first one is free, and it starts however the player closes this popup.
/// </summary>
public sealed class TZFastFinishOfferFTUXPopup : Popup
{
    Action? onClose;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackButtonCanClose = false }); // Escape presses the button instead
        ui.Card(card =>
        {
            card.Title(out _, "fast_finish_upper", "FAST FINISH", Tone.Alert);
            var showcase = Showcase.AddTo(card, Sky.Spring, "chequered-flag", height: 380);
            showcase.Hero.Size = new(430);
            showcase.Hero.Y = 0;
            showcase.Hero.Tag(Texts.Say("free_upper", "FREE"), x: 190).Object.Y = -230;
            card.Text(out _, "fast_finish_explanation", "Stuck on the last words? Fast Finish fills them in for you.")
                .Heading(out _, "fast_finish_free", "This one is free!")
                .Primary(out var ok, "ok_upper", "OK", Close);
            ok.Object.Add<EscapeKey>();
        });
    }

    public void Setup(Action closeAction) => onClose += closeAction;

    public override void Close()
    {
        var then = onClose;
        onClose = null;
        TZFastFinishOfferManager.FtuxShown = true;
        then?.Invoke();
        base.Close();
    }
}
