namespace Glyphora.Client;

/// <summary>
/// The managers that live as long as the game does, in the order in which they are made. A manager that belongs to a
/// scene stands in that scene instead.
/// </summary>
static class Managers
{
    /// <summary>From the start of the game.</summary>
    public static IReadOnlyList<Template> AtStart =>
    [
        Template.Of<NetworkConnectivityPinger>(),
        Template.Of<TZServerController>(),
        Template.Of<Notices>(),
        Template.Of<TZAudioController>(),
        Template.Of<GameMaskOverlay>(),
        Template.Of<ScreenOverlay>(),
        Template.Of<UGUIDynamicPlacementManager>(),
    ];

    /// <summary>Once the player has consented.</summary>
    public static IReadOnlyList<Template> AfterConsent => [];
}
