using Glyphora.Client.Features.LetterShelf;
using Glyphora.Client.Features.Offers;
using Glyphora.Client.Features.Store;

namespace Glyphora.Client.Features.BuyAVowel;

/// <summary>Sells the five vowels. A vowel that is on the wheel twice costs twice as much.</summary>
public sealed class TZBuyAVowelEventPopup : LetterShelfPopup
{
    public static string Name => Texts.Say("buy_vowel_upper", "BUY A VOWEL");

    protected override string Title => Name;

    protected override string Caption => Texts.Say("buy_vowel_caption", "It appears in every word that hides it");

    protected override TrackerPurchasePoints OutOfCoins => TrackerPurchasePoints.buy_vowel_ooc;

    protected override string ChooseLetters() => TZBuyAVowelManager.Vowels;

    protected override decimal PriceOf(char letter) => TZBuyAVowelManager.GetVowelPrice * LevelLetters.Count(letter);

    protected override string SourceOf(char letter) => $"Vowel - {letter}";

    protected override void OnBought()
    {
        TZBuyAVowelManager.TrackBuyVowelOnLevel(Meta.GetLevelForTracking());
        if (TZFastFinishOfferManager.UiController != null)
            TZFastFinishOfferManager.BuyAVowelUsed = true;
    }

    protected override void ComeBack() => TZWindowManager.Instance?.ShowUGUIMonolith<TZBuyAVowelEventPopup>();
}

/// <summary>Explains the button that sells vowels when it appears for the first time.</summary>
public sealed class TZBuyAVowelFTUXPopup : TZHintButtonDemoPopup
{
    protected override LevelEntry Target => LevelEntry.VowelSale;

    protected override bool EndsWithHint => false;

    protected override void Explain(Card card)
    {
        card.Title(out _, "buy_vowel_upper", "BUY A VOWEL")
            .Text(out _, "buy_vowel_ftux", "Need a head start? Buy a vowel before you find your first word!")
            .Primary(out var gotIt, "gotit_upper", "GOT IT", Close);
        gotIt.Object.Add<EscapeKey>();
    }

    protected override void PointAtFreeTry(SceneObject above)
    {
        if (TargetButtonObject is { } button)
            PointingHand.Add(above, button, fromBelow: true);
    }
}
