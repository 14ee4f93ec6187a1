namespace Glyphora.Client.Features.Links;

/// <summary>
/// Receives links to the game and queues them. The <see cref="DeeplinkDelegate"/> acts on them, one at a time.
/// </summary>
public class DeeplinkComponent : AppComponent
{
    const string StoredReferrer = "install_referrer", StoredCampaign = "install_campaign_id";

    sealed class State
    {
        public DeeplinkComponent? Component;
        public string Override = "";
    }

    readonly List<DeeplinkAction> queue = [];

    public DeeplinkComponent() => Our.Component = this;

    /// <summary>The component; null before the game has started.</summary>
    public static DeeplinkComponent? Instance => Our.Component;

    /// <summary>
    /// A payload that a tester has entered. The next check accepts it like one of the game's own links.
    /// </summary>
    public static string HACK_actionString
    {
        get => Our.Override;
        set => Our.Override = value;
    }

    /// <summary>The campaign that has brought the player to the game, if a link has named it.</summary>
    public static string InstallReferrer => Stage.Settings.GetString(StoredCampaign, "no_campaign");

    public override bool RunInMainThread => true;

    static State Our => Stage.One<State>();

    public override void InitializeOnMainThread()
    {
        new SceneObject(nameof(DeeplinkDelegate), Stage.Current.Scenes.Lasting.Ground).Add<DeeplinkDelegate>();
        CheckForNormalDeeplink();
    }

    public override void OnInitialServerUpdate() => LinkGifts.Current.AskAgain();

    public override void OnServerUpdate() => LinkGifts.Current.AskAgain();

    public override void OnApplicationPause(bool pauseStatus)
    {
        if (!pauseStatus)
            CheckForNormalDeeplink();
    }

    /// <summary>Queues the links that have arrived, except for those that are already queued.</summary>
    public virtual void CheckForNormalDeeplink()
    {
        if (HACK_actionString != "")
        {
            var id = DeeplinkPlugin.NewId();
            var text = HACK_actionString;
            HACK_actionString = "";
            ParseDeeplink(DeeplinkAction.Of(id, DeeplinkSource.PlainDeeplink, text) with { IsOurs = true });
        }

        foreach (var (id, source, text) in DeeplinkPlugin.Arrivals)
        {
            if (source == DeeplinkSource.LPNs)
                ParseDeeplink(DeeplinkAction.OfJson(id, source, text) with { IsOurs = true });
            else
                CheckForDeeplinkUrl(text, source, id);
        }
    }

    /// <summary>
    /// Queues a link that is an address: <c>glyphora://PAYLOAD</c>, or a web address with the payload as "g" or as its
    /// path. An invitation has the code of the friend who sent it as "a".
    /// </summary>
    public void CheckForDeeplinkUrl(string url, DeeplinkSource source, string? id = null)
    {
        id ??= DeeplinkPlugin.NewId();
        if (DeeplinkUri.Parse(url) is not { } link)
            DeeplinkPlugin.NotifyActionConsumed(id);
        else if (link.Find("g") is { } payload)
            ParseDeeplink(DeeplinkAction.Of(id, source, payload));
        else if (link.Find("a") is { } inviter)
        {
            var invitation = new Dictionary<string, string> { ["a"] = Uri.UnescapeDataString(inviter) };
            ParseDeeplink(DeeplinkAction.OfJson(id, source, Json.Write(invitation)));
        }
        else
        {
            var isAddress = link.Scheme is "http" or "https";
            ParseDeeplink(DeeplinkAction.Of(id, source, isAddress ? link.AbsolutePath.Split('/')[0] : link.Host));
        }
    }

    /// <summary>
    /// Takes the oldest link out of the queue. If it can't be read, was used before or has expired, the result asks for
    /// nothing.
    /// </summary>
    /// <returns>Null if no link is waiting.</returns>
    public DeeplinkPayload? DequeueAction()
    {
        if (queue is not [var action, ..])
            return null;

        queue.RemoveAt(0);
        DeeplinkPlugin.NotifyActionConsumed(action.Identifier);
        if (DeeplinkPayload.Read(action.DecodedAction) is { } payload)
            return Judge(payload with { IsOurs = action.IsOurs }, action);

        KeepReferrer($"{action.Parameters.GetValueOrDefault("utm_source")}");
        return DeeplinkPayload.None;
    }

    /// <summary>Queues a link, unless its payload can't be read.</summary>
    protected void ParseDeeplink(DeeplinkAction action)
    {
        if (action.DecodedAction == "")
        {
            Log.Note("A link has nothing in it that can be read.");
            DeeplinkPlugin.NotifyActionConsumed(action.Identifier);
        }
        else if (queue.All(other => other.Identifier != action.Identifier))
        {
            queue.Add(action);
            DeeplinkDelegate.Instance?.QueryDeeplinkComponent();
        }
    }

    /// <summary>
    /// Decides what a link may do. If it was used before or has expired, it may do nothing. A gift from outside needs a
    /// key, because the server has to confirm it.
    /// </summary>
    static DeeplinkPayload Judge(DeeplinkPayload payload, DeeplinkAction action)
    {
        if (!payload.IsOurs && payload.Gift is { Key: "" })
        {
            Log.Note("A link promises a gift, but isn't ours.");
            payload = payload with { Gift = null };
        }

        var isForServer = !payload.IsOurs && payload.Gift != null;
        var isFresh = payload.Key == "" ||
            (isForServer ? !OneTimeKeys.Paid.Contains(payload.Key) : OneTimeKeys.Read.Add(payload.Key));
        if (!isFresh || payload.HasExpired)
        {
            if (payload.Gift != null)
                LinkGifts.TellThatItIsGone();
            return DeeplinkPayload.None;
        }

        Track(payload.Data, action);
        return payload;
    }

    static void Track(Extras data, DeeplinkAction action)
    {
        var source = data.ContainsKey("rpn") ? DeeplinkSource.RPNs : action.Source;
        var report = new Dictionary<string, object?>
        {
            ["encoded"] = action.EncodedAction,
            ["source"] = data.GetValueOrDefault("source") ?? $"{source}",
            ["deeplink data"] = action.DecodedAction,
        };
        if (data.TryGetValue("campaign_type", out var campaign))
            report["campaign_type"] = campaign;
        TrackerManager.Instance.Track(Events.DEEPLINK_PARSED, report);
    }

    /// <param name="source">A word, the name of the campaign, and two categories, joined by "_".</param>
    static void KeepReferrer(string source)
    {
        if (source.Split('_') is not [_, .. [_, ..] words, _, _])
            return;

        Stage.Settings.SetString(StoredReferrer, source);
        if (string.Join('_', words) is not "" and var campaign)
            Stage.Settings.SetString(StoredCampaign, campaign);
    }
}
