namespace Glyphora.Client.Features.Meanings;

/// <summary>Fetches the meanings of words from the server, one at a time, and shows them.</summary>
public sealed class TZDefinitionManager
{
    const string TipSeen = "defFtuxSeen";
    const int FirstDayTipLevel = 4;

    readonly DefinitionCache storedWords = new("Definitions.def");

    /// <summary>The flyout that waits for the current request.</summary>
    DisplayWordDefinition? waiting;

    public static TZDefinitionManager Instance => Stage.One<TZDefinitionManager>();

    /// <summary>Whether there are meanings, which exist only in English.</summary>
    public static bool IsAvailable => Meta.SupportsWordDefinitions && Meta.GetCurrentLanguage() == "en";

    public static bool HasSeenDefFtux
    {
        get => CPlayerPrefs.GetBool(TipSeen);
        set => CPlayerPrefs.SetBool(TipSeen, value);
    }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>Asks the server for the meaning of a word, without storing it.</summary>
    public static void RequestWordVaidator(
        string word, Action<Dictionary<string, object?>> onSuccess, Action<Dictionary<string, object?>?> onFailure)
    {
        if (TZServerController.Instance is { } server)
            server.GetWordDefinition(word, onSuccess, onFailure);
        else
            onFailure(null);
    }

    /// <summary>Called when the player has tapped a found word of the board.</summary>
    public void ShowFoundWord(string word)
    {
        if (TZDictionaryManager.IsFeatureUnlock)
            Meta.ShowUGUIMonolith<TZDictionaryPopup>()?.Setup(word, "Required Word");
        else if (App.Player.Level > 2 && MainController.Instance?.IsGameComplete != true)
            DisplayDefinition(word);
    }

    /// <param name="isMissing">Whether the player still looks for the word, so that it has to stay hidden.</param>
    public void DisplayDefinition(string word, bool isMissing = false)
    {
        var known = storedWords.Find(word);
        if (!IsAvailable || known == null && waiting is { IsWanted: true } || OpenFlyout(isMissing) is not { } flyout)
            return;

        waiting = known == null ? flyout : null;
        if (known != null)
            flyout.Init(known);
        else
        {
            flyout.OpenButLoad(word);
            RequestWord(word, flyout);
        }

        App.Player.Properties.LifetimeDefinitionsViewed++;
    }

    /// <summary>Called when a flyout closes. If its reply still comes, it is stored but not shown.</summary>
    public void StopWaitingForRequest(DisplayWordDefinition flyout)
    {
        if (waiting == flyout)
            waiting = null;
    }

    /// <summary>Tells the player, only once, that found words can be tapped.</summary>
    internal static void TellOfTapping(WordSubmitted word)
    {
        var level = App.Player.Properties.D0UxSwitch ? FirstDayTipLevel : App.GetGameEcon().DefinitionFtuxLevel;
        if (word.IsExtra || level < 1 || App.Player.Level < level || !IsAvailable || HasSeenDefFtux)
            return;

        HasSeenDefFtux = ExtraWord.DisplayDefinitionFlyout();
    }

    static DisplayWordDefinition? OpenFlyout(bool isMissing) => isMissing
        ? Meta.ShowUGUIFlyOut<RevealWordDefinition>()
        : Meta.ShowUGUIFlyOut<DisplayWordDefinition>();

    void RequestWord(string word, DisplayWordDefinition flyout)
    {
        RequestWordVaidator(word, reply => Answer(Definition.In(reply)), _ => Answer(null));

        void Answer(Definition? definition)
        {
            if (definition != null)
                storedWords.Store(definition);
            if (waiting != flyout || !flyout.IsWanted)
                return;

            waiting = null;
            if (definition?.Explains(word) == true)
                flyout.Init(definition);
            else
                flyout.OnFailure();
        }
    }
}
