using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Features.SpellingBee;

namespace Glyphora.Debug;

// What the features tell about themselves, for the text over the game.
public sealed partial class SRDebugger_Instantiator
{
    public static string GetKLVPetsInfo() =>
        KLVPetsManager.Instance?.GetKLVPetsInfo() ?? "KLV Pets Manager Not Present";

    public static string GetTopUpQuickBuyInfo() => TZTopUpQuickBuyManager.Instance == null
        ? "\nTop Up manager not instantiated\n"
        : TZTopUpQuickBuyManager.QAHACK_TopUpLogicHUD;

    public static string GetCorrectSpellInfo() =>
        CorrectSpellingManager.Instance is { UnlockLevel: >= 0 } bee
            ? bee.GetNextLevelInfo()
            : "Correct Spell feature is not available!";
}
