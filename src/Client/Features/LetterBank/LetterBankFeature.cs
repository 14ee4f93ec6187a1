using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Painters;
using static Glyphora.Client.Features.LetterBank.LetterBankEventHandler;

namespace Glyphora.Client.Features.LetterBank;

/// <summary>
/// A live event for clubs. All members fill one barrel with the letters of their words, and each of them can win three
/// gifts.
/// </summary>
public sealed class LetterBankFeature : Feature
{
    public override bool IsInProduct => Meta.SupportsEvents;

    protected override void Register()
    {
        TavroEventsController.Add<LetterBankEventHandler>(EVENT_ID);
        EventPrefabsConfig.Add<TZEventButtonProgressLetterBank>(EVENT_ID);
        LevelScreen.Add<LetterBankEventGameplayUIController>();
        Pictures.Add(TilePicture, canvas => Tile.Letter(canvas, Theme.Look, Geometry.Box(56, 56, 400, 400), "A"));

        Facts.Tell("deposit", () => Instance?.MyScore);
        Facts.Tell("unsent letters", () => CachedScore);
        Facts.Tell("club bank", () => Instance?.TotalClubBank);
        Facts.Tell("bank gifts", () => Instance is { EligibleForEvent: true } bank
            ? $"{Enumerable.Range(1, Tiers).Count(bank.IsRewarded)}"
            : "none");
    }
}
