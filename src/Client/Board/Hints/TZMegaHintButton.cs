namespace Glyphora.Client;

/// <summary>
/// The wand, which reveals five letters. It appears at a certain level, or earlier for a player who has a token for it
/// or has used it before.
/// </summary>
public sealed class TZMegaHintButton(RoundButton button) : HintTool(button)
{
    public static bool IsUnlocked => Product.SupportsMegaHint && (App.Player.MegaHints > 0 || Prefs.HasUsedHintMega ||
        GameEcon.IsEnabledAndLevelMet(App.Player.Level, App.GetGameEcon().HintMEGATutorialLevel));

    protected override TokenHintType Kind => TokenHintType.Hint_B;

    static TZMegaHintController? Wand => TZMegaHintController.Instance;

    public override void UpdateDisplay()
    {
        var tokens = App.Player.MegaHints;
        Object.IsOn = IsUnlocked;
        Show(tokens, isFree: false, tokens > 0 ? null : Wand?.Offer);
    }

    public override void AnimatePulse() => Pulse("MegaHintPulse", scale: 1.5f);

    protected override void OnStart()
    {
        Wand?.Offer.Check();
        Hub?.MegaHintButton = this;
        base.OnStart();
    }

    protected override void OnButtonClick() => Wand?.OnMegaHintPressed(freeHint: false);
}
