/*
 * Turns the player's record, counters and unsent events into text for a tester.
 * GetPlayerAllInfoString walks the public properties through Members, and its local Add decides
 * how each value is shown or whether it is hidden. The remaining methods read chosen fields
 * directly or print lists that the player or the log keeps. Values that could contain markup
 * characters are in many places escaped, since the result is shown as marked-up text.
 */
using System.Collections;
using System.Reflection;
using Glyphora.Client.Features.Ads;
using Glyphora.Client.Features.DailyChallenge;

namespace Glyphora.Debug;

// The player, and what the game counts and remembers of them.
public sealed partial class SRDebugger_Instantiator
{
    /// <summary>
    /// The manager must exist and the feature must be available; one of them alone isn't enough.
    /// </summary>
    static bool ShowsDailyChallenge =>
        TZDailyChallengeManager.Instance != null && TZDailyChallengeManager.FeatureAvailable;

    /// <summary>All that the player's record holds, in its order, up to the first thing that can't be read.</summary>
    public static string GetPlayerAllInfoString()
    {
        var entries = new OrderedDictionary<string, string>();
        foreach (var (name, value) in Members(App.Player))
        {
            // The nested properties are listed as if they were the player's own. If a name occurs
            // twice, the later value replaces the earlier one but keeps its place in the order. Of
            // a queue of texts only the newest is shown, and an empty queue gives null, which Add
            // leaves out.
            if (value is PlayerProperties properties)
            {
                foreach (var (inner, its) in Members(properties))
                    Add(inner, its);
            }
            else if (value is Queue<string> queue)
                Add(name, queue.LastOrDefault());
            else
                Add(name, value);
        }

        return Lines(entries.Select(entry => $"{entry.Key}: {entry.Value}"));

        void Add(string name, object? value)
        {
            // A string is itself a sequence of characters, so it is excluded here and goes to the
            // second branch. Collections get a line break after their name, so that the JSON
            // begins on its own line. A null or empty value makes no entry, and a name such as
            // LoginToken is listed with (hidden) as its value.
            if (value is IDictionary || value is IEnumerable and not string)
                entries[$"{name}\n"] = Markup.Escape(PrettyPrint.PrintJSON(value));
            else if ($"{value}" is { Length: > 0 } text)
                entries[name] = IsSecret(name) ? "(hidden)" : Markup.Escape(text);
        }
    }

    public static string GetTrackingInfo()
    {
        var player = App.Player;
        var counters = player.Properties;
        return $"""
            Player Ads Clicked : {player.NumAdClicks}
            Player Videos Watched : {counters.IncentivisedVideosWatched}
            Lifetime Hints Used : {counters.LifetimeHints}
            Lifetime Free Hints Used : {counters.LifetimeFreeHints}
            Lifetime Purchases : {player.TotalPurchased}
            Num Purchases : {player.NumPurchase}
            Ad Segment : {counters.AdsSegment}
            Ad Segment (Modified) : {AdSegmentation.Segment}
            Install Channel : {(counters.InstallChannel == "" ? "-" : Markup.Escape(counters.InstallChannel))}

            """;
    }

    public static string GetAddedCoinsTrace() => Lines(App.Player.FreeCoinsTrace);

    public static string GetAddedNonCoinsTrace() => Lines(App.Player.NonCoinsAwardTrace);

    public static string GetExperimentsFeaturesStatusLog() => $"""
        Dictionary : {App.GetGameEcon().DictionaryEnabled}
        Daily Bonus Calendar : {App.GetGameEcon().DailyBonusCalenderEnabled}
        Quick Play : {App.Player.Properties.QuickPlayEnabled}
        Show Daily Challenge Button : {ShowsDailyChallenge}

        """;

    /// <summary>What was tracked on this device and not sent.</summary>
    public static string GetDataInDBEvents() => "Tracked Events\n" + string.Concat(LogStash.GetEverything().Select(
        stash => $"\n {stash.Key.ToUpperInvariant()}: \n" +
            string.Concat(stash.Value.Select(tracked => $"\n--> {Markup.Escape($"{tracked}")}\n"))));

    public static string GetAmpFeatureGlobals()
    {
        // One dictionary passes through both steps, so the listeners of the event receive it with
        // the helper's entries already in it.
        var globals = new Dictionary<string, object?>();
        AmplitudePluginHelper.InjectFeatureGlobals(globals);
        Reports.Current.OnReportingUser.Raise(globals);
        return Markup.Escape(PrettyPrint.PrintJSON(globals));
    }

    static IEnumerable<(string Name, object? Value)> Members(object owner)
    {
        // Indexers are left out because they can't be read without an argument. Reflection
        // promises no order, so the metadata token is used to keep the order of declaration.
        var properties = owner.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
            .Where(property => property.GetIndexParameters().Length == 0)
            .OrderBy(property => property.MetadataToken);
        foreach (var property in properties)
        {
            object? value;
            try
            {
                // An exception thrown by the getter arrives wrapped in TargetInvocationException.
                // It ends only this walk: if it happens inside the nested properties, the player's
                // own list goes on after them.
                value = property.GetValue(owner);
            }
            catch (TargetInvocationException)
            {
                yield break;
            }

            // Stands outside the try because C# allows no yield return in a try block that has a
            // catch.
            yield return (property.Name, value);
        }
    }

    /// <summary>
    /// Whether a value is left out of the text, which can be copied and passed on: somebody could log in with it.
    /// </summary>
    static bool IsSecret(string name) =>
        name.EndsWith("Token") || name.EndsWith("Key") || name.Contains("Secret") || name.Contains("Password");
}
