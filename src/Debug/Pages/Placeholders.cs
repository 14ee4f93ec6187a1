/*
 * Declares ten titled pages that add no options of their own. Each passes itself as the type
 * argument of VelmoraSROptionsParent, which makes the inherited Instance and NotifyPropertyChanged
 * reach that very page. A copied class that kept its neighbour's type there would reach the
 * neighbour instead.
 */
namespace Glyphora.Debug;

// Places that are kept for features that have nothing to test yet.

[Page("Bonus Games")]
public sealed class SROptions_BonusGames : VelmoraSROptionsParent<SROptions_BonusGames>;

[Page("Achievements")]
public sealed class SROptions_Achievements : VelmoraSROptionsParent<SROptions_Achievements>;

[Page("Ambassador")]
public sealed class SROptions_Ambassador : VelmoraSROptionsParent<SROptions_Ambassador>;

[Page("BYOC")]
public sealed class SROptions_BYOC : VelmoraSROptionsParent<SROptions_BYOC>;

[Page("Daily Goals")]
public sealed class SROptions_DailyGoals : VelmoraSROptionsParent<SROptions_DailyGoals>;

[Page("Lobby")]
public sealed class SROptions_Lobby : VelmoraSROptionsParent<SROptions_Lobby>;

[Page("Reel Cheats")]
public sealed class SROptions_ReelCheats : VelmoraSROptionsParent<SROptions_ReelCheats>;

[Page("RNG God")]
public sealed class SROptions_RNGGod : VelmoraSROptionsParent<SROptions_RNGGod>;

[Page("Sampling")]
public sealed class SROptions_Sampling : VelmoraSROptionsParent<SROptions_Sampling>;

/// <summary>
/// The one page here that sets its own back label.
/// </summary>
[Page("UI Tweaks", BackLabel = "← Back")]
public sealed class SROptions_UITweaks : VelmoraSROptionsParent<SROptions_UITweaks>;
