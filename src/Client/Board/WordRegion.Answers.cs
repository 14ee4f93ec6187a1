using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.Reminders;

namespace Glyphora.Client;

// This part judges the words that the player spells.
public partial class WordRegion
{
    /// <summary>
    /// How long the letters wait for a pickup that the word has collected, if a letter of the alphabet lies on the
    /// board.
    /// </summary>
    const float CollectingSeconds = 0.6f;

    /// <summary>This many right words in a row bring praise, from this level on.</summary>
    const int PraisedChain = 3, PraisedLevel = 3;

    int correctChainCount;

    public TZCompliment? Compliment { get; set; }

    /// <summary>Whether a found word may take any empty line of its length.</summary>
    public static bool EnabledNonAlphabeticalWords =>
        App.Player.Level is >= 3 and <= 24 && !IsPlayingDailyChallenge && App.GetGameEcon().JumbledWords;

    protected virtual bool WordsTradeLines => EnabledNonAlphabeticalWords;

    public virtual void CheckAnswer(string word)
    {
        if (word != "" && NumWords > 0)
        {
            IsMovingObjectCollected = false;
            OnPreprocessPlayerTurn.Raise(new(IsHint: false, word));
            if (Lines.FirstOrDefault(line => line.Answer == word) is not { } line)
                JudgeOther(word);
            else if (line.IsShown)
            {
                line.ShowExists();
                TZAudioController.Play(GeneralClip.WordExist);
            }
            else
                TakeAnswer(line, word);
        }

        TextPreview.Instance?.FadeOut();
        GameFlow.Current.Guests.ForEach(guest => guest.OnSpelling(false));
    }

    void JudgeOther(string word)
    {
        var isExtra = extraWords.Contains(word);
        if (ExtraWord.Instance?.ProcessWord(word, isExtra) == true)
        {
            OnExtraWordFound.Raise(word);
            Level?.ExtraWordsFound += 1;
            OnValidWordSubmitted.Raise(new(word, IsExtra: true));
            SaveLevelProgress(); // the level has earned something
            return;
        }

        var miss = Miss.Judge(
            word.Length, isExtra, isLenient && KLVDataParser.Instance.IsWordFound(word),
            Lines.Min(line => line.NumLetters), isLenient);
        if (miss.Shakes)
        {
            TextPreview.Instance?.SetWrongAnimation();
            TZAudioController.Play(GeneralClip.WordIncorrect);
        }

        if (miss.NotInLevel > 0)
        {
            TZGameplayMessage.Instance?.ShowMessage(
                string.Format(Texts.Say("no_x_letter_words_flyout", "No {0} letter words"), miss.NotInLevel), 1);
        }

        if (miss.IsInvalid)
            OnInvalidWordSubmitted.Raise(word);
        if (!miss.BreaksChain)
            return;

        HintFeatureManager.Instance?.OnInvalidWordSubmitted();
        TZRewardedVideoManager.Instance?.OnInvalidWordSubmitted();
        correctChainCount = 0;
    }

    void TakeAnswer(LineWord found, string word)
    {
        var line = WordsTradeLines ? MoveToFirstEmptyLine(found) : found;

        // Everything counts before its show begins, so that leaving early loses nothing.
        OnValidWordSubmitted.Raise(new(word, IsExtra: false));
        PayForStar(line);
        var waits = IsMovingObjectCollected && Alphabet2Manager.Instance?.CurrentAlphabetTileObject != null;
        line.ShowAnswer(waitTime: waits ? CollectingSeconds : 0);
        Level?.WordsCompleted += word + WordText.Separator;

        correctChainCount++;
        if ((line == Lines[^1] || correctChainCount >= PraisedChain) && App.Player.Level >= PraisedLevel)
            Compliment?.ShowRandom();

        CheckLinesShowing();
        OnWordFound.Raise(word);
        TellOfTurn(line, hintUsed: false);
        LineDrawer.Instance?.MakeParticles();
        CheckGameComplete();
        TZAudioController.Play(GeneralClip.WordFound);
        RemindOfNextWord();
        if (ExtraRequiredList.Contains(word))
            ExtraWord.Instance?.CheckRequiredExtraWord();
    }

    /// <summary>Moves the word to the first empty line of its length. The two lines swap their words.</summary>
    LineWord MoveToFirstEmptyLine(LineWord found)
    {
        if (found.NumLettersFound > 0)
            return found;

        var line = Lines.First(line => line.NumLettersFound == 0 && line.NumLetters == found.NumLetters);
        var word = found.Answer;
        found.ReBuild(line.Answer);
        line.ReBuild(word);
        if (line.IsStarred != found.IsStarred)
            KeepStarsInPlace();
        return line;
    }

    /// <summary>
    /// Marks the words that now stand in the starred lines. With the old marks, a resumed level would pay for a star
    /// twice.
    /// </summary>
    void KeepStarsInPlace()
    {
        var starred = Lines.Where(line => line.IsStarred).Select(line => line.Answer).ToHashSet();
        GameLevel!.Answers = WordText.Join(WordText.Split(GameLevel.Answers).Select(Plain)
            .Select(answer => starred.Contains(answer.ToUpperInvariant()) ? $"*{answer}" : answer));
    }

    static void PayForStar(LineWord line)
    {
        if (line.IsStarred)
            CurrencyController.CreditBalance(App.GetGameEcon().WordCoinBonus, "Word Coin Bonus");
    }

    void RemindOfNextWord()
    {
        if (!IsPlayingDailyChallenge)
            TZGenericNotificationsManager.Instance?.SendLevelAnwserNotification(GetFirstIncompleteWord());
    }
}
