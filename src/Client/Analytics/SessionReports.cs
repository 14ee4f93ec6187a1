using Glyphora.Client.Features.DailyBonus;

namespace Glyphora.Client;

/// <summary>What brought the player into the game. The names are sent to the analytics.</summary>
public enum AppLaunchTriggers
{
    Organic = 1,
    Push_Notification,
    Deeplink,
    MoreGames,
    GameOfTheWeek,
}

/// <summary>Builds the reports for the moments when the player comes and goes.</summary>
static class SessionReports
{
    public static Dictionary<string, object?> Start(DateTime started, AppLaunchTriggers trigger, string value) => new()
    {
        ["local_time"] = $"{DateTimeCheat.Now}",
        ["login_trigger"] = $"{trigger}",
        ["login_trigger_value"] = value,
        ["Time Started"] = $"{started}",
    };

    public static Dictionary<string, object?> End(DateTime started, bool quitButton) => new()
    {
        [quitButton ? "Quit Button" : "Minimize App"] = true,
        ["Session Duration"] = $"{Math.Max(0, (DateTimeCheat.UtcNow - started).TotalSeconds):##,##0}",
    };

    /// <summary>
    /// Chooses what is reported as the reason for this session. The first two seem to be swapped, but the reports have
    /// always called them so.
    /// </summary>
    public static (AppLaunchTriggers Trigger, string Value) ChooseTrigger(
        string fromDeeplink, string notificationType, string referral)
    {
        const string gameOfTheWeek = "gameoftheweek", moreGames = "networkbonus";
        if (fromDeeplink != "")
            return (AppLaunchTriggers.Push_Notification, fromDeeplink);
        if (notificationType != "")
            return (AppLaunchTriggers.Deeplink, notificationType);
        if (referral.Split(gameOfTheWeek) is [_, .., var game])
            return (AppLaunchTriggers.GameOfTheWeek, game);
        return referral.Split(moreGames, 2) is [_, var bonus]
            ? (AppLaunchTriggers.MoreGames, bonus)
            : (AppLaunchTriggers.Organic, "");
    }

    /// <returns>The report about a reminder; null when it can't be read.</returns>
    public static Dictionary<string, object?>? Notification(object? received)
    {
        if (received is not Extras notification)
            return null;

        var report = new Dictionary<string, object?>();
        if (notification.TryGetValue("content", out var content))
            report["content"] = content;
        if (!notification.TryGetValue("gameData", out var gameData))
            return report;
        if (Json.ReadObject($"{gameData}") is not { } data)
            return null;

        report["gameData"] = gameData;
        report["notification"] = data.GetValueOrDefault("rpn")?.ToString() ??
            (data.GetValueOrDefault("notification_type") is { } type ? $"{type}_lpn" : "");
        var days = new JsonDictionary(data);
        TZDailyBonusManager.ReportUserType(report, days.GetInt("consecutive_day"), days.GetInt("calendar_day"));
        report["slot"] = $"{data.GetValueOrDefault("slot") ?? 1}";
        return report;
    }
}
