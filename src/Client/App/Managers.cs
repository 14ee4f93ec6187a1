namespace Glyphora.Client;

/// <summary>
/// The managers that exist as long as the game runs, in the order in which they are made. A manager that belongs to a
/// scene stands in that scene instead.
/// </summary>
public static class Managers
{
    sealed class Lists
    {
        public readonly List<Template> AtStart =
        [
            Template.Of<NetworkConnectivityPinger>(),
            Template.Of<TZServerController>(),
            Template.Of<Notices>(),
            Template.Of<TZSerialTracker>(),
            Template.Of<ErrorReporter>(),
            Template.Of<TZAudioController>(),
            Template.Of<GameMaskOverlay>(),
            Template.Of<ScreenOverlay>(),
            Template.Of<UGUIDynamicPlacementManager>(),
        ];

        public readonly List<Template> AfterConsent = [];
    }

    /// <summary>
    /// The managers that are created at the start of the game: the core's, then those that features add.
    /// </summary>
    public static List<Template> AtStart => Stage.One<Lists>().AtStart;

    /// <summary>The managers that are created once the player has consented.</summary>
    public static List<Template> AfterConsent => Stage.One<Lists>().AfterConsent;
}
