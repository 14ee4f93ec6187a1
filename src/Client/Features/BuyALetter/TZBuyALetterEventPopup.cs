using Glyphora.Client.Features.LetterShelf;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.BuyALetter;

/// <summary>Sells up to five of the level's consonants, all at the same price.</summary>
public sealed class TZBuyALetterEventPopup : LetterShelfPopup
{
    protected override string Title => BuyALetterEventHandler.Name;

    protected override string Caption => Price > 0
        ? $"{HintPrice.Write(Price)} {Texts.Say("each_upper", "EACH").Replace("!", "")}"
        : Texts.Say("free_upper", "FREE");

    protected override TrackerPurchasePoints OutOfCoins => TrackerPurchasePoints.buy_letter_ooc;

    decimal Price => (Handler as BuyALetterEventHandler)?.GetLetterPrice ?? 0;

    protected override string ChooseLetters() => GetRandomConsonants();

    protected override decimal PriceOf(char letter) => Price;

    protected override string SourceOf(char letter) => $"Letter - {letter}";

    protected override void OnBought() => BuyALetterEventHandler.TrackBuyLetterOnLevel(Meta.GetLevelForTracking());

    protected override void ComeBack() => BuyALetterEventHandler.Instance?.ShowBALEventPopup();

    static string GetRandomConsonants()
    {
        var consonants = LevelLetters.Where(letter => !IsVowel(letter)).Distinct().ToList();
        consonants.Shuffle();
        return string.Concat(consonants);
    }
}
