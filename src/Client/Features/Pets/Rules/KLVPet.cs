using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.Pets;

/// <summary>How a pet is. The analytics use these names.</summary>
public enum PetStatus { LOCKED, ACTIVE, INACTIVE }

/// <summary>A pet, and how far the player has brought it.</summary>
public sealed class KLVPet(KLVPetInfo info) : EventProgression($"{PREF_PET}_{info.Name}")
{
    const string PREF_PET = "klvpet";
    const string KEY_LEVEL = "level", KEY_UNLOCKED = "unlocked", KEY_CARDS = "cards", KEY_FTUX_SHOWN = "ftux_shown";

    public KLVPetInfo Info => info;

    /// <summary>
    /// The pet's level; 0 while it is locked. It always stays within the tables, whatever was stored or sent.
    /// </summary>
    public int LevelIndex
    {
        get => Math.Clamp(field, IsUnlocked ? 1 : 0, KLVPetsManager.GetMaxLevel());
        private set;
    }

    public bool IsUnlocked { get; private set; }

    /// <summary>The cards that the player has for the pet's next step.</summary>
    public int Cards
    {
        get;
        set => field = Math.Max(value, 0);
    }

    public bool IsFtuxShown { get; set; }

    /// <summary>How much golden currency the pet added to the last finished level.</summary>
    public float CachedValueModifier { get; set; }

    public KLVPetUpgradeRequirement NextStep => KLVPetsManager.GetUpgradeRequirement(LevelIndex);

    public bool HasCardsForNextStep => !KLVPetsManager.IsPetMaxLevel(this) && Cards >= NextStep.Cards;

    /// <summary>Whether the pet is unlocked and fed, and so helps the player.</summary>
    public bool IsActive() => IsUnlocked && KLVPetsManager.Instance?.GetTimeCountdownToNextFeed() > TimeSpan.Zero;

    public PetStatus GetStatus() => !IsUnlocked ? PetStatus.LOCKED : IsActive() ? PetStatus.ACTIVE : PetStatus.INACTIVE;

    public string GetPrettyName() => $"{info.Name}"[..1] + $"{info.Name}"[1..].ToLowerInvariant();

    public string GetPetPlayerprefKey() => Setting;

    /// <summary>Whether the player has still to be told what the pet does, now that it is active.</summary>
    public bool IsTipDue() => !IsFtuxShown && IsActive();

    /// <summary>Raises the pet's level, which also unlocks it.</summary>
    /// <param name="hackLevel">
    /// The level that the pet gets for free. If left out, the player pays for the next step.
    /// </param>
    public void Upgrade(int hackLevel = -1)
    {
        if (hackLevel == -1)
            Pay(NextStep);
        LevelIndex = hackLevel == -1 ? LevelIndex + 1 : hackLevel;
        IsUnlocked = true;
    }

    public override void LoadFromJSON()
    {
        var stored = new JsonDictionary(Json.ReadObject(Stage.Settings.GetString(GetPetPlayerprefKey())));
        var countsFromZero = stored.Contains(KEY_LEVEL) && !stored.Contains(KEY_CARDS); // as in versions without cards
        LevelIndex = stored.GetInt(KEY_LEVEL) + (countsFromZero ? 1 : 0);
        IsUnlocked = stored.GetBool(KEY_UNLOCKED);
        IsFtuxShown = stored.GetBool(KEY_FTUX_SHOWN);
        Cards = stored.GetInt(KEY_CARDS);
    }

    public override void SaveToJSON() => Write(GetPetPlayerprefKey(), new Dictionary<string, object?>
    {
        [KEY_LEVEL] = LevelIndex,
        [KEY_UNLOCKED] = IsUnlocked,
        [KEY_CARDS] = Cards,
        [KEY_FTUX_SHOWN] = IsFtuxShown,
    });

    public override void Delete() => DeleteKey(GetPetPlayerprefKey());

    void Pay(KLVPetUpgradeRequirement step)
    {
        var before = KLVPetsManager.GetCardsBalance();
        Cards -= step.Cards;
        TrackerManager.Instance.Track(Events.CARDS_SPENT, new Dictionary<string, object?>
        {
            ["Cards Spent"] = step.Cards,
            ["Current Card Balance"] = KLVPetsManager.GetCardsBalance(),
            ["Previous Card Balance"] = before,
            ["Pet"] = GetPrettyName(),
            ["Pet Level"] = LevelIndex,
            ["Pet Unlocked"] = LevelIndex == 0,
            ["Pet Upgraded"] = LevelIndex > 0,
        });
        if (step.Coins < 1)
            return;

        CurrencyController.DebitBalance(
            step.Coins, "Pet Upgraded", new Dictionary<string, object?> { ["Pet Upgraded"] = GetPrettyName() },
            animated: false);
    }
}
