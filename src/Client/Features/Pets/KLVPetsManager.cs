using System.Globalization;
using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Features.LiveEvents;
using Glyphora.Client.Features.Store;
using static Glyphora.Client.Features.Pets.KLVPetAbility;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// Manages the six pets. Cards unlock them, cards and coins upgrade them, and one meal lets all of them help for two
/// days. Products without pets have no instance, and the static members answer as if all pets were locked.
/// </summary>
public sealed partial class KLVPetsManager : MonoSingleton<KLVPetsManager>
{
    readonly KLVPetsUtils petsUtils = new();
    readonly KLVPetsStatus petsStatus = new();

    public static IReadOnlyList<KLVPet> AllPetsCollection => Instance?.petsUtils.AllPetsInfo ?? [];

    /// <summary>
    /// The pets whose ability is of use now. The others get no cards, and don't appear in the pets' home.
    /// </summary>
    public static IEnumerable<KLVPet> OfferedPets => AllPetsCollection.Where(pet => pet.Info.Ability switch
    {
        INCREASE_CHANCE_ALPHABET_TILES_APPEARING => Alphabet2Manager.IsAvailable,
        DECREASE_PICKER_HINT_COST => App.GetGameEcon().HintPickerEnabled,
        _ => true,
    });

    public LifetimeTracking LifetimeTrackingInfo { get; } = new();

    public bool IsDataInitialized { get; private set; }

    /// <summary>For testers: whether a meal lasts as many minutes as it usually lasts hours.</summary>
    public bool QHACK_UseMinutes { get; set; }

    public static KLVPet? GetPet(int index) => AllPetsCollection.ElementAtOrDefault(index);

    public static KLVPet? GetPetByAbility(KLVPetAbility ability) =>
        AllPetsCollection.FirstOrDefault(pet => pet.Info.Ability == ability);

    public static bool GetUnlockedPetByAbility(KLVPetAbility ability) => GetPetByAbility(ability)?.IsUnlocked == true;

    public static List<KLVPet> GetUnlockedPets() => [.. AllPetsCollection.Where(pet => pet.IsUnlocked)];

    public static int GetCardsBalance() => AllPetsCollection.Sum(pet => (decimal)pet.Cards).Whole();

    public static bool IsAnyPetUnlocked() => AllPetsCollection.Any(pet => pet.IsUnlocked);

    public static bool IsAnyPetHungry() => AllPetsCollection.Any(pet => pet.GetStatus() == PetStatus.INACTIVE);

    public static bool IsFeatureUnlocked() => GetCardsBalance() > 0 || IsAnyPetUnlocked();

    /// <summary>
    /// Whether the player has the cards to unlock or upgrade a pet. Coins don't count, since the player can buy them.
    /// </summary>
    public static bool IsAnyUpgradeAvailable() => OfferedPets.Any(pet => pet.HasCardsForNextStep);

    public static KLVPet? GetAnyUpgradeablePet(bool onlyUnlockable) =>
        OneOf(OfferedPets.Where(pet => pet.HasCardsForNextStep && !(onlyUnlockable && pet.IsUnlocked)));

    /// <summary>Draws the pet to which a new card belongs.</summary>
    public static KLVPet? GetRandomPet() => OneOf(OfferedPets);

    public static int GetMaxLevel() => KLVPetsUtils.UpgradeRequirements.Length;

    public static bool IsPetMaxLevel(KLVPet pet) => pet.LevelIndex == GetMaxLevel();

    /// <summary>What the step up from a level costs. From the last level, nobody can pay it.</summary>
    public static KLVPetUpgradeRequirement GetUpgradeRequirement(int levelIndex) => levelIndex < GetMaxLevel()
        ? KLVPetsUtils.UpgradeRequirements[levelIndex]
        : new(int.MaxValue, int.MaxValue);

    /// <summary>How strong an ability is now: 0 while its pet is locked or hungry.</summary>
    public static float GetLevelCurveModifier(KLVPetAbility ability)
    {
        if (GetPetByAbility(ability) is not { } pet || !pet.IsActive())
            return 0;

        // A value that is drawn stays the same until the game ends.
        var values = pet.Info.LevelCurveModifiers;
        var ranges = pet.Info.LevelCurveModifierRanges;
        var level = pet.LevelIndex - 1;
        if (ranges.Length > 0 && values[level] == 0)
            values[level] = Stage.Current.Dice.Next(ranges[level].Min, ranges[level].Max + 1);
        return values[level];
    }

    /// <summary>
    /// The time until the pets are hungry; zero or less when they are. A clock that was set back makes them hungry.
    /// </summary>
    public TimeSpan GetTimeCountdownToNextFeed()
    {
        var since = DateTimeCheat.UtcNow - petsStatus.LastFedUtcTime;
        var unit = QHACK_UseMinutes ? TimeSpan.FromMinutes(1) : TimeSpan.FromHours(1);
        return since < TimeSpan.Zero ? TimeSpan.Zero : KLVPetsEcon.FedDurationHours * unit - since;
    }

    /// <summary>The levels of the unlocked pets for the server, which counts levels from 0.</summary>
    public Dictionary<string, int> SerializeUnlockedPets() =>
        GetUnlockedPets().ToDictionary(pet => $"{pet.Info.Name}", pet => pet.LevelIndex - 1);

    /// <summary>Feeds all pets. The time until they are hungry starts again, however much of it was left.</summary>
    /// <returns>Whether the player had food. If not, nothing has happened.</returns>
    public bool FeedAllPets()
    {
        const int cost = KLVPetsEcon.FeedCost;
        var player = App.Player;
        if (player.Food < cost)
            return false;

        petsStatus.LastFedUtcTime = DateTimeCheat.UtcNow;
        player.AddPetsFood(-cost, "Feed Pet", spent: new(cost, player.Food, player.Food - cost));
        Post(Notifications.OnPetsFoodUpdated);

        RemindOfHunger();
        TellStatus();
        return true;
    }

    /// <summary>
    /// Unlocks or upgrades a pet, and charges the price. A player who lacks only the coins is led to the store.
    /// </summary>
    public void UpgradePet(KLVPet pet)
    {
        if (!pet.HasCardsForNextStep)
            return;

        if (App.Player.Credits < pet.NextStep.Coins)
        {
            TZStoreProxy.Open(PurchaseProxy.CurrentPurchasePoint, outOfCredits: true);
            return;
        }

        pet.Upgrade();
        TellStatus();
    }

    /// <param name="pet">The pet that gets the cards; null for one drawn at random.</param>
    /// <param name="source">Where the cards come from, for the analytics; null to report nothing.</param>
    public void RewardPetCards(
        int amount, KLVPet? pet = null, string? source = null, string subsource = "", Extras? additionalParam = null)
    {
        pet ??= GetRandomPet()!;
        pet.Cards = ((decimal)pet.Cards + amount).Whole();
        if (source != null)
        {
            App.Player.TrackNonCoinReward(
                source, subsource, "Cards", $"{amount}",
                new Dictionary<string, object?> { ["Current Cards"] = GetCardsBalance() }.And(additionalParam));
        }
    }

    public void Tracking_LifetimeFoodIncreased(int amount) =>
        LifetimeTrackingInfo.Food = ((decimal)LifetimeTrackingInfo.Food + amount).Whole();

    /// <summary>
    /// Takes over the pets' levels from the server, even if they are lower. Pets that the server doesn't name keep
    /// their level.
    /// </summary>
    public void TrustServerData(JsonDictionary user)
    {
        foreach (var (name, value) in Json.ReadObject(user.GetSafeString("pets")) ?? [])
        {
            if (!int.TryParse($"{value}", NumberStyles.Any, CultureInfo.InvariantCulture, out var level))
            {
                Log.Warning($"The server's level of the pet {name} is no number.");
                break;
            }

            var pet = AllPetsCollection.FirstOrDefault(
                pet => name.Equals($"{pet.Info.Name}", StringComparison.OrdinalIgnoreCase));
            pet?.Upgrade(Math.Clamp(level, 0, GetMaxLevel() - 1) + 1);
        }

        TellStatus();
    }

    // For testers.

    public void HackUnlockAllPets()
    {
        foreach (var pet in AllPetsCollection.Where(pet => !pet.IsUnlocked))
            pet.Upgrade(1);
        TellStatus();
    }

    public void HackResetAllPets()
    {
        foreach (var pet in AllPetsCollection)
            pet.Delete();
        petsUtils.QHACK_ResetKLVPetsCollection();
        Load(AllPetsCollection);
        ResetLevelCompleteEventTracking();
        TellStatus();
    }

    public string GetKLVPetsInfo() => string.Concat(AllPetsCollection.Select(pet =>
        $"\n\n{pet.Info.Name} - Is unlocked: {pet.IsUnlocked} - Level: {pet.LevelIndex} - Active: {pet.IsActive()}"));

    protected override void InitMonoSingleton()
    {
        Load([.. AllPetsCollection, petsStatus, LevelTrackingInfo, LifetimeTrackingInfo]);
        IsDataInitialized = true;
    }

    static void Load(IEnumerable<EventProgression> records)
    {
        foreach (var record in records)
        {
            record.LoadFromJSON();
            record.Keep();
        }
    }

    void RemindOfHunger()
    {
        LocalNotificationsPlugin.KillNotification(NotificationType.KLV_PET_HUNGRY);
        LocalNotificationsPlugin.PostNotification(
            NotificationType.KLV_PET_HUNGRY, DateTimeCheat.UtcNow + GetTimeCountdownToNextFeed(),
            "klvpets_hungry_reminder", new Dictionary<string, object?> { ["notification_type"] = "feed_pet" });
    }

    static void TellStatus()
    {
        Ads.AdsUIController.Instance?.ToggleIncentivizedButton();
        Post(Notifications.OnPetsStatusUpdated);
    }

    static void Post(string name) => Bus.Post(null, name);

    static KLVPet? OneOf(IEnumerable<KLVPet> pets) =>
        pets.ToList() is { Count: > 0 } all ? all[Stage.Current.Dice.Next(all.Count)] : null;
}
