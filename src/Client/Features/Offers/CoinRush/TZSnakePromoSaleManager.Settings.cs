namespace Glyphora.Client.Features.Offers;

// Reads the server's settings for the coin rush, and schedules its reminders.
public sealed partial class TZSnakePromoSaleManager
{
    readonly TZSnakeSaleData[] snakeSaleDataData = [.. TZSnakeSaleData.Chain];
    int durationMinutes = 2880;
    DateTime startTime, expireTime;
    string? title, description;

    public int UnlockLevel { get; private set; } = 10;

    public bool IsBadgeEnable { get; private set; }

    public bool IsCrossedOutPriceEnabled { get; private set; }

    public RushArt PopupBanner { get; private set; } = RushArt.Plain;

    public string PopupTitle => (IsEnglish ? title : null) ?? Texts.Say("snake_sale_header", "Coin Rush");

    public string PopupDescription =>
        (IsEnglish ? description : null) ?? Texts.Say("snake_sale_subheader", "Uncover more riches with every deal!");

    /// <summary>Whether the player's language is English, like the server's texts and banners.</summary>
    static bool IsEnglish => Localization.Instance.CurrentLanguage == "en";

    public void OnSnakePromoSaleUpdateFromServer(JsonDictionary settings)
    {
        if (settings.GetJsonDictionary("snake_promo") is { } promotion)
            Read(promotion);
        else
            expireTime = default; // an operator has taken it out
        CheckExpiration();
        SetNotification();
    }

    /// <summary>
    /// Whether a section has this setting. A missing one is reported to the log, and its value stays as it was.
    /// </summary>
    static bool Has(JsonDictionary section, string key, string name)
    {
        if (!section.Contains(key))
            Log.Error($"Snake Sale Show knob {name} not found");
        return section.Contains(key);
    }

    static void Remind(NotificationType kind, DateTime time, string type, string title, string message) =>
        LocalNotificationsPlugin.PostNotifWithImage(
            kind, time, NotificationInterval.NO_INTERVAL, title, message, imageUrl: null,
            extraData: new Dictionary<string, object?>
            {
                ["notification_type"] = type,
                ["content"] = new Dictionary<string, object?> { ["text"] = message },
                ["slot"] = 2,
            });

    void Read(JsonDictionary promotion)
    {
        if (Has(promotion, "ul", "ul"))
            UnlockLevel = promotion.Setting("ul", 0);
        if (promotion.GetJsonDictionary("sch") is { } schedule)
            ReadSchedule(schedule);
        if (IsEnglish && promotion.GetJsonDictionary("nmg") is { } naming)
            ReadNaming(naming);

        IsBadgeEnable = promotion.Setting("b_en", IsBadgeEnable ? 1 : 0) == 1;
        IsCrossedOutPriceEnabled = promotion.Setting("cp_en", IsCrossedOutPriceEnabled ? 1 : 0) == 1;
        ReadItems(promotion.GetList("i") ?? []);
        ReadPrices(promotion.GetList("pi") ?? []);
    }

    void ReadSchedule(JsonDictionary schedule)
    {
        if (Has(schedule, "d", "day duration"))
            durationMinutes = Math.Max(schedule.Setting("d", 0), 0);
        if (!Has(schedule, "sd", "start date"))
            return;

        var start = schedule.GetSafeString("sd");
        startTime = start == "-1" ? DateTime.MaxValue : VLMDateTime.ParseInvariant(start, default);
        var mostMinutes = (long)(DateTime.MaxValue - startTime).TotalMinutes;
        expireTime = startTime.AddMinutes(Math.Min(durationMinutes, mostMinutes));
    }

    void ReadNaming(JsonDictionary naming)
    {
        if (Has(naming, "t", "popup title"))
            title = naming.GetSafeString("t");
        if (Has(naming, "d", "popup description"))
            description = naming.GetSafeString("d");
        if (naming.Contains("ti"))
            RushArt.Fetch(naming.GetSafeString("ti"), arrived: banner => PopupBanner = banner);
    }

    void ReadItems(List<object?> rows)
    {
        foreach (var (index, row) in rows.Take(snakeSaleDataData.Length).Index())
        {
            var texts = (row as List<object?>)?.ConvertAll(part => $"{part}");
            if (texts != null && snakeSaleDataData[index].With(texts) is { } item)
                snakeSaleDataData[index] = item;
            else
                Log.Warning($"Row {index} of the coin rush can't be read, and is skipped: {Json.Write(row)}");
        }
    }

    /// <summary>Reads the prices. There is one for each item that isn't free, in the order of the items.</summary>
    void ReadPrices(List<object?> prices)
    {
        var paid = snakeSaleDataData.Index().Where(entry => !entry.Item.IsFree).ToList();
        foreach (var ((index, item), price) in paid.Zip(prices))
            snakeSaleDataData[index] = item.WithPrice(new(price as Dictionary<string, object?>));
    }

    /// <summary>
    /// Forgets an old number that was stored without its sale. Any other waits, since an operator may switch the sale
    /// off and on.
    /// </summary>
    void CheckExpiration()
    {
        if (!IsRunning && UnlockedIndex != 0 && !Stage.Settings.HasKey(RunKey))
            UnlockedIndex = 0;
    }

    /// <summary>
    /// Schedules two reminders: one at noon early in the sale, one twelve hours before its end. Players who can't take
    /// anything get none.
    /// </summary>
    void SetNotification()
    {
        LocalNotificationsPlugin.KillNotification(NotificationType.SNAKE_PROMO_SALE_V1_START);
        LocalNotificationsPlugin.KillNotification(NotificationType.SNAKE_PROMO_SALE_V1_END);
        if (!IsLevelMet || startTime == DateTime.MaxValue || UnlockedIndex >= SnakeSaleCount)
            return;

        var now = DateTimeCheat.Now;
        var hoursLeft = GetRemainTimeSpan.TotalHours;
        if (hoursLeft > 36)
        {
            var firstNoon = startTime.Date.AddHours(12);
            Remind(
                NotificationType.SNAKE_PROMO_SALE_V1_START,
                now < firstNoon ? firstNoon : now.Date.AddHours(now.Hour < 12 ? 12 : 36), "Snake Promo Sale v1 Start",
                Texts.Say("snake_sale_start_title", "Woohoo! The COIN RUSH has begun!"),
                Texts.Say("snake_sale_start", "Can you get all the coins? 💰 💰 Let’s find out!"));
        }

        if (hoursLeft > 12)
        {
            Remind(
                NotificationType.SNAKE_PROMO_SALE_V1_END, expireTime.AddHours(-12), "Snake Promo Sale v1 End",
                Texts.Say("snake_sale_end_title", "Coin Rush Sale ENDING soon!"),
                Texts.Say("snake_sale_end", "Come back & get these COINS before it’s gone! 🏃"));
        }
    }
}
