/*
 * Writes the server's settings for the tiered bank into the game's tuning and the store's
 * packages, where the rest of the manager reads them. InitMonoSingleton subscribes
 * OnPiggyBankUpdateFromServer to them. Entries are checked one by one, so a bad one doesn't hold
 * up the others.
 */
using static Glyphora.Client.Features.Store.PackagesManager;

namespace Glyphora.Client.Features.PiggyBank;

// Takes the numbers that the server may change. A number that is missing, or isn't whole, stays as it is.
public sealed partial class TZPiggyBankV4Manager
{
    public void OnPiggyBankUpdateFromServer(JsonDictionary featureSettings)
    {
        var econ = Econ;
        econ.PiggyBankV4UnlockLevel = Number(featureSettings, "ul", econ.PiggyBankV4UnlockLevel);
        // Lists are matched with tiers by position. Zip ends with the shorter one, so tiers
        // without an entry keep their waits, as does a tier whose entry isn't a list.
        foreach (var (tier, waits) in Tiers.Zip(featureSettings.GetList("t_ul_int") ?? []))
            TakeWaits(tier, waits as List<object?>);

        if (featureSettings.GetJsonDictionary("np_prmpt") is { } others)
        {
            econ.PiggyBankV4FullPromptMaxViewNonPayer = Number(others, "mx", econ.PiggyBankV4FullPromptMaxViewNonPayer);
            econ.PiggyBankV4FullPromptIntervalNonPayer =
                Number(others, "int", econ.PiggyBankV4FullPromptIntervalNonPayer);
            econ.PiggyBankV4OverflowAnimationLimitNonPayer =
                Number(others, "oal", econ.PiggyBankV4OverflowAnimationLimitNonPayer);
        }

        if (featureSettings.GetJsonDictionary("p_prmpt") is { } payers)
        {
            econ.PiggyBankV4FullPromptMaxViewPayer = Number(payers, "mx", econ.PiggyBankV4FullPromptMaxViewPayer);
            econ.PiggyBankV4FullPromptIntervalPayer = Number(payers, "int", econ.PiggyBankV4FullPromptIntervalPayer);
            econ.PiggyBankV4OverflowAnimationLimitPayer =
                Number(payers, "oal", econ.PiggyBankV4OverflowAnimationLimitPayer);
        }

        var coins = featureSettings.GetJsonDictionary("coins");
        foreach (var (key, field) in new[] { ("ga_mlt", MULTIPLIER), ("mn", MIN_COINS), ("mx", MAX_COINS) })
        {
            // The limit keeps the index within Tiers if the server sends more numbers than there
            // are tiers.
            foreach (var (tier, number) in WholeNumbers(coins?.GetList(key), most: Tiers.Count))
                UpdatePackage(PIGGYBANKV4, $"{Marker}_{Tiers[tier]}", field, number);
        }

        // The lower bound is -1 and not 0, because OverflowAnimationPrompt takes a limit of -1 as
        // no limit.
        static int Number(JsonDictionary section, string key, int known) =>
            section.Setting(key, known, -1, Player.LastLevel);
    }

    static void TakeWaits(string tier, List<object?>? waits)
    {
        // A tier without rules gets a list of its own, so that the changes below don't reach the
        // usual rules.
        Econ.PiggyBankV4TierUnlockConfigs.TryAdd(tier, [.. PiggyBankV4TierUnlockConfig.Usual]);
        var rules = Econ.PiggyBankV4TierUnlockConfigs[tier];
        foreach (var (rule, levels) in WholeNumbers(waits, most: rules.Count))
            rules[rule] = rules[rule] with { UnlockLevel = levels };
    }

    static IEnumerable<(int Index, int Number)> WholeNumbers(List<object?>? list, int most)
    {
        // Numbered before the check, so a rejected entry still takes up its position: 5, -3, 7
        // gives (0, 5) and (2, 7).
        foreach (var (index, entry) in (list ?? []).Take(most).Index())
        {
            if (Json.As<int>(entry) is >= 0 and <= Player.LastLevel and var number)
                yield return (index, number);
        }
    }
}
