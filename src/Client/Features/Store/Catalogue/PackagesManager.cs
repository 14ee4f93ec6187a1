using Package = System.Collections.Generic.Dictionary<string, object?>;

namespace Glyphora.Client.Features.Store;

/// <summary>
/// The catalogue: every package with its goods and its price, in nine lists. Callers get the packages themselves, not
/// copies, so a change to one lasts while the game runs.
/// </summary>
public static partial class PackagesManager
{
    public const string ID = "id", PRICE = "sale_price", LOC_PRICE = "regular_price", CREDIT_PACKAGE = "credit_package";
    public const string CREDITS = "credits", GEMS = "gems", PETS_FOOD = "pets_food", PET_CARDS = "pet_cards";
    public const string DICE_ROLLS = "dice_rolls", GOLDEN_CURRENCY = "golden_currency", KEYS = "keys", SPINS = "spins";
    public const string ZOO_TILES = "zoo_tiles";
    public const string HINTS = "hints", HINTS_A = "hint_a", HINTS_B = "hint_b", HINTS_C = "hint_c";
    public const string BUNDLES = "bundles", SPECIAL = "special", PIGGYBANKV4 = "pbv4", REMOVEADS = "removeAds";
    public const string MIN_COINS = "min_coins", MAX_COINS = "max_coins", MULTIPLIER = "multiplier";

    /// <summary>The end of the ids of rows that say what a bundle holds in a game without the picker.</summary>
    public const string NoPickerHint = "_no_picker_hint";

    /// <summary>What food or cards for pets are replaced by in a game that has no pets.</summary>
    public const int CoinsInsteadOfPets = 100;

    /// <summary>A part of the id of everything that is bought once and for good.</summary>
    const string NonConsumable = "remove";

    /// <param name="SchemeKey">The name of the list in the package text.</param>
    sealed record Kind(
        string Type, string SchemeKey, Func<PackageDefinitions, List<Package>> Table, string? Category = null);

    static readonly Kind[] Kinds =
    [
        new(CREDITS, "StandardCreditsScheme", tables => tables.StandardCreditsScheme, "Coins"),
        new(SPECIAL, "SpecialPackages", tables => tables.SpecialPackages),
        new(GEMS, "GemsPackages", tables => tables.GemsPackages, "Gems"),
        new(PETS_FOOD, "PetsFoodPackages", tables => tables.PetsFoodPackages, "Food"),
        new(SPINS, "SpinPackages", tables => tables.SpinPackages),
        new(DICE_ROLLS, "DiceRollPackages", tables => tables.DiceRollPackages),
        new(BUNDLES, "BundlesPackages", tables => tables.BundlesPackages),
        new(HINTS, "HintBundlePackages", tables => tables.HintBundlePackages),
        new(PIGGYBANKV4, "PiggyBankV4Packages", tables => tables.PiggyBankV4Packages),
    ];

    /// <summary>The packages that features have added.</summary>
    sealed class Additions : List<Package>;

    sealed class State
    {
        public readonly PackageDefinitions Tables = NewTables();
        public Dictionary<string, List<Package>>? Text;
        public Dictionary<string, JsonDictionary>? All;
        public float BestValuePrice = -1;
    }

    static State Our => Stage.One<State>();

    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    /// <summary>The ids of the packages that features have added.</summary>
    internal static IEnumerable<string> AddedIds => Stage.One<Additions>().Select(package => $"{package[ID]}");

    /// <summary>
    /// The list of a type of packages. An unknown type gets the list of coins. Null if the text lacks the list.
    /// </summary>
    public static List<Package>? GetListToUseForGame(string packageType)
    {
        var kind = Kinds.FirstOrDefault(kind => kind.Type == packageType) ?? Kinds[0];
        if (!StoreConfig.Current.IsModularStore)
            return kind.Table(Our.Tables);

        var list = GetJsonList(kind.SchemeKey);
        if (kind.Type == HINTS)
            list?.ForEach(FitHintsToPicker);
        return list;
    }

    public static List<JsonDictionary>? GetPackages(string packageType) =>
        GetListToUseForGame(packageType)?.ConvertAll(package => new JsonDictionary(package));

    /// <summary>
    /// The packages for a group of players. All groups get the same: those without the newer price points.
    /// </summary>
    public static List<JsonDictionary>? GetPackagesForBucket(string packageType, string playerBucket) =>
        GetPackages(packageType)?.FindAll(package => !package.GetString(ID).Contains("new"));

    /// <summary>Every package of every list, by its id.</summary>
    public static IReadOnlyDictionary<string, JsonDictionary> GetAllDefinedPackages() =>
        Our.All ??= Everything().DistinctBy(IdOf).ToDictionary(IdOf);

    public static void PackagesReset() => Our.All = null;

    public static string InferPackageKind(string packageId) =>
        new[] { CREDITS, GEMS, HINTS, PIGGYBANKV4 }.FirstOrDefault(packageId.Contains, SPECIAL);

    /// <summary>Looks only in the list that the id suggests; <see cref="GetAllDefinedPackages"/> has all.</summary>
    public static JsonDictionary? GetPackageById(string packageId) =>
        GetPackageById(InferPackageKind(packageId), packageId);

    public static JsonDictionary? GetPackageById(string packageType, string packageId) =>
        Listed(packageType).Find(package => IdOf(package) == packageId);

    public static JsonDictionary GetPackageByIndex(string packageType, int index) => Listed(packageType)[index];

    public static float GetPriceByIndex(string packageType, int index) =>
        GetPackageByIndex(packageType, index).GetFloat(PRICE, 1);

    /// <summary>The amount of the first package from this place on that can be bought again and again.</summary>
    public static decimal GetCreditsAmountByIndex(string packageType, int packageIndex) => GetTotalAmountByPackage(
        Listed(packageType).Skip(packageIndex).FirstOrDefault(package => !IdOf(package).Contains(NonConsumable)),
        packageType);

    public static decimal GetTotalAmountByPackage(JsonDictionary? pack, string currencyType)
    {
        if (pack?.Contains(currencyType) == true)
            return pack.GetDecimal(currencyType, 0);

        Log.Error(
            $"Error: Attempting to get an amount of \"{currencyType}\" from pack {Json.Write(pack?.Data, true)}");
        return 0;
    }

    /// <summary>The first package with a ticket's id in its own; an empty one if there is none.</summary>
    public static JsonDictionary GetPackageBySubscriptionID(string packageType, string subID) =>
        Listed(packageType).Find(package => IdOf(package).Contains(subID)) is { } ticket
            ? Meta.FilterSubscriptionDictionary(ticket)
            : new();

    /// <summary>All packages of a ticket, which differ in their prices.</summary>
    public static List<JsonDictionary> GetAllSubscriptionPackagesOfType(string subID) =>
        Listed(SPECIAL).FindAll(package => IdOf(package).Contains(subID));

    public static bool IsNonConsumable(PurchaseModel? purchase) => purchase?.Id.Contains(NonConsumable) == true;

    public static int GetAdPackageCount(string packageType) =>
        Listed(packageType).Count(package => IdOf(package).Contains(REMOVEADS));

    /// <param name="items">The prices as the billing writes them, by the ids of their packages.</param>
    public static void UpdateCreditsFromStore(IReadOnlyDictionary<string, string> items)
    {
        VLMDebug.Log($"UpdateCreditsFromStore ::\n{Json.Write(items, indented: true)}");
        foreach (var package in Everything())
        {
            if (items.TryGetValue(IdOf(package), out var price))
                package.Data[LOC_PRICE] = price;
        }
    }

    /// <summary>The highest price in the list that was passed first. It is kept for later calls.</summary>
    public static float GetBestValuePackPrice(IEnumerable<PurchaseModel>? unfiltered = null)
    {
        if (Our.BestValuePrice > 0)
            return Our.BestValuePrice;
        if (unfiltered != null)
            return Our.BestValuePrice = unfiltered.Select(pack => pack.SalePrice).Append(Our.BestValuePrice).Max();

        Log.Error("PackagesManager:GetBestValuePackPrice: unknown best value price");
        return 0;
    }

    public static string GetPackagePrice(JsonDictionary? package) => package is { Data.Count: > 0 }
        ? package.GetSafeString(LOC_PRICE, $"${package.GetString(PRICE)}")
        : "";

    /// <summary>Changes a number of a package. A number that the package lacks isn't added.</summary>
    public static void UpdatePackage(string packageType, string packageId, string key, int value)
    {
        if (GetPackageById(packageType, packageId) is { } package && package.Contains(key))
            package.Data[key] = value;
    }

    /// <summary>Adds packages to the special ones, before anybody has asked for these.</summary>
    internal static void Add(IEnumerable<Package> packages) => Stage.One<Additions>().AddRange(packages);

    /// <summary>The built-in tables, with this product's amounts of coins.</summary>
    static PackageDefinitions NewTables()
    {
        var tables = (PackageDefinitions)Activator.CreateInstance(Meta.GetDefinitions<PackageDefinitions>())!;
        TransformCreditPacks(tables.StandardCreditsScheme, GetCreditPackMultiplierForGame());
        tables.StandardCreditsScheme.Find(row => "id_removeAds1".Equals(row[ID]))?[CREDITS] =
            App.GetGameEcon().NoAdsStarterPackCoinAmount;
        tables.SpecialPackages.AddRange(Stage.One<Additions>().Select(package => new Package(package)));
        if (!Meta.SupportsPets)
            tables.BundlesPackages.ForEach(PayCoinsInsteadOfPets);
        return tables;
    }

    static void PayCoinsInsteadOfPets(Package bundle)
    {
        foreach (var kind in new[] { PETS_FOOD, PET_CARDS }.Where(bundle.Remove))
            bundle[CREDITS] = new JsonDictionary(bundle).GetDecimal(CREDITS, 0) + CoinsInsteadOfPets;
    }

    static string IdOf(JsonDictionary package) => package.GetString(ID);

    static List<JsonDictionary> Listed(string packageType) => GetPackages(packageType) ?? [];

    static IEnumerable<JsonDictionary> Everything() => Kinds.SelectMany(kind => Listed(kind.Type));

    /// <summary>
    /// Sets how many hints a bundle holds. In a game without the picker, it holds more of the others.
    /// </summary>
    static void FitHintsToPicker(Package bundle)
    {
        var id = $"{bundle.GetValueOrDefault(ID)}{(App.GetGameEcon().HintPickerEnabled ? "" : NoPickerHint)}";
        if (Our.Tables.HintBundlePackages.Find(row => id.Equals(row[ID])) is not { } amounts)
            return;

        foreach (var hint in new[] { HINTS_A, HINTS_B, HINTS_C })
            bundle[hint] = amounts[hint];
    }
}
