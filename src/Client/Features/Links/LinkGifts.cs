using System.Collections;
using Glyphora.Client.Features.Ads;

namespace Glyphora.Client.Features.Links;

/// <summary>
/// A message about the gift of a link. It has a type of its own so that it doesn't replace any other message.
/// </summary>
public sealed class LinkMessagePopup : TZMessagePopup;

/// <summary>
/// Pays the gifts of links. If a link comes from outside, the server first has to confirm that it is one of ours. This
/// question is stored until it is answered, even if a request fails or the game is closed.
/// </summary>
public sealed class LinkGifts
{
    /// <summary>The time before a gift is shown, in which the game and the player can settle.</summary>
    const float SecondsUntilShown = 7;

    const float Patience = 20;

    /// <summary>
    /// The greatest number of stored questions. Beyond this, the oldest is dropped: anybody can send links that the
    /// server won't confirm.
    /// </summary>
    const int MostQuestions = 8;

    const string StoredQuestions = "link_gifts_asked", StoredHints = "link_hints";

    readonly HashSet<string> underWay = [];
    Routine? giving;

    /// <param name="Id">
    /// The server confirms a gift to one question only, but as often as this question is repeated.
    /// </param>
    sealed record Question(string Id, string Payload);

    public static LinkGifts Current => Stage.One<LinkGifts>();

    /// <summary>Whether the server was asked and hasn't answered yet.</summary>
    public bool IsAwaitingAnswer { get; private set; }

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>The number of free letters that wait for a board.</summary>
    static int HintsDue
    {
        get => Stage.Settings.GetInt(StoredHints);
        set => Stage.Settings.SetInt(StoredHints, value);
    }

    static List<Question> Questions
    {
        get => Json.Read<List<Question>>(Stage.Settings.GetString(StoredQuestions)) ?? [];
        set => Stage.Settings.SetString(StoredQuestions, Json.Write(value));
    }

    /// <summary>Pays a gift. Everything is stored in one save before anything is shown.</summary>
    public void Pay(LinkGift gift)
    {
        if (gift is { HasNoAds: true, NoAdsSeconds: > 0 and var seconds })
            AdsManager.AddNoAdsCooldown(seconds);
        else if (gift.HasNoAds)
            App.Player.RemovedAds = true;

        if (gift.Credits > 0)
            AddAward("credits", gift.Credits);
        if (gift is { HasNoAds: true, NoAdsSeconds: { } time })
            AddAward("no_ads", time);
        if (gift.HasHint)
            HintsDue++;

        GiveHints();
        Stage.Current.Routines.Run(ShowAwards());
    }

    /// <summary>Asks the server whether a gift from outside may be paid.</summary>
    public void Ask(LinkGift gift)
    {
        var questions = Questions;
        var question = questions.Find(open => open.Payload == gift.Payload);
        if (question == null)
        {
            question = new(DeeplinkPlugin.NewId(), gift.Payload);
            Questions = [.. questions.TakeLast(MostQuestions - 1), question];
        }

        Stage.Current.Routines.Run(Ask(question, isAwaited: true));
    }

    /// <summary>Repeats all questions that are still open, when the server can be reached.</summary>
    public void AskAgain()
    {
        foreach (var question in Questions)
            Stage.Current.Routines.Run(Ask(question, isAwaited: false));
    }

    /// <summary>
    /// Reveals the letters that are due if a board is open, as soon as the player looks at it. Others wait for the next
    /// board.
    /// </summary>
    public void GiveHints()
    {
        if (giving is not { IsOver: false })
            giving = Stage.Current.Routines.Run(GiveWhenSeen());
    }

    public static void TellThatItIsGone() =>
        Tell("link_gone", "This gift was opened already, or its time is over.", TZMessagePopup.OpenedGift);

    static void AddAward(string kind, decimal amount) =>
        ServerHandler.Instance.AddAward(new(ServerHandler.NewAwardId(), kind, amount));

    static void Tell(string key, string text, string picture) => DeeplinkDelegate.WhenSettled(() =>
    {
        if (Meta.ShowUGUIMonolith<LinkMessagePopup>() is not { } message)
            return;

        message.SetupMessage(
            Localization.Localize("link_gift_upper", "YOUR GIFT"), Localization.Localize(key, text),
            [true, false], [Localization.Localize("ok_upper", "OK"), ""]);
        message.Picture = picture;
    });

    static IEnumerator GiveWhenSeen()
    {
        while (HintsDue > 0 && WordRegion.Instance is { CanTakeGift: true })
        {
            yield return Sight.Pause(seconds: 0.7);
            if (WordRegion.Instance is not { CanTakeGift: true } board)
                continue;

            HintsDue--;
            board.HintReward();
            Meta.ShowUGUIFlyOut<TZMessageFlyout>()?.SetupMessage(
                Localization.Localize("link_hint", "Here is your free hint. Have fun!"));
        }
    }

    static IEnumerator ShowAwards()
    {
        yield return Wait.Seconds(SecondsUntilShown);
        DeeplinkDelegate.WhenSettled(() => AwardController.Instance?.FetchAwards());
    }

    /// <param name="isAwaited">
    /// Whether the player has just opened the link. They then get a message even if the server doesn't answer.
    /// </param>
    IEnumerator Ask(Question question, bool isAwaited)
    {
        if (!underWay.Add(question.Id))
            yield break;

        // The server may still be starting, and has to know a new player first.
        var patience = Wait.RealSeconds(Patience);
        yield return Wait.Until(() =>
            App.NetworkManager.ServerURL != "" && App.Player.Id != Player.NoId || patience.IsOver);

        var isAnswered = false;
        Dictionary<string, object?>? answer = null;
        var request = new Dictionary<string, object?>
        {
            ["id"] = App.Player.Id, ["link"] = question.Payload, ["question"] = question.Id,
        };
        IsAwaitingAnswer = true;
        App.NetworkManager.DoPost("/api/links", request, (_, reply) => (isAnswered, answer) = (true, reply));
        patience = Wait.RealSeconds(Patience);
        yield return Wait.Until(() => isAnswered || patience.IsOver);

        IsAwaitingAnswer = false;
        underWay.Remove(question.Id);
        if (answer?.GetValueOrDefault("success") is bool isOurs)
            Settle(question, isOurs);
        else if (isAwaited)
        {
            Tell(
                "link_unchecked", "We can't check your gift right now. It's kept safe, and opens once you're online.",
                TZMessagePopup.Gift);
        }
    }

    void Settle(Question question, bool isOurs)
    {
        Questions = Questions.FindAll(open => open.Id != question.Id);
        if (isOurs && DeeplinkPayload.Read(question.Payload)?.Gift is { } gift && OneTimeKeys.Paid.Add(gift.Key))
        {
            OneTimeKeys.Read.Add(gift.Key);
            Pay(gift);
            return;
        }

        TellThatItIsGone();
    }
}
