using System.Globalization;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>A record that is kept as single values in the settings.</summary>
public class Progression
{
    public virtual void Load()
    {
    }

    public virtual void Save()
    {
    }

    public virtual void Delete()
    {
    }

    protected static void DeleteKey(string key) => Stage.Settings.DeleteKey(key);
}

public class DailyChallengeBasicLevel : Progression
{
    public int Stars { get; set; }
    public bool IsMorning { get; set; }
}

/// <summary>The state of one of today's two challenges.</summary>
public sealed class DailyChallengeSimplifiedLevel : DailyChallengeBasicLevel
{
    // The double m must stay, since saved games have it.
    public const string MorningStars = "DailyChallengemMorningStars", EveningStars = "DailyChallengeEveningStars";
    const string MorningDone = "DailyChallengeMorningFinished", EveningDone = "DailyChallengeEveningFinished";

    public bool Done { get; set; }

    string StarsKey => IsMorning ? MorningStars : EveningStars;
    string DoneKey => IsMorning ? MorningDone : EveningDone;

    public override void Load()
    {
        Stars = Stage.Settings.GetInt(StarsKey);
        Done = Stage.Settings.GetInt(DoneKey) == 1;
    }

    public override void Save()
    {
        Stage.Settings.SetInt(StarsKey, Stars);
        Stage.Settings.SetInt(DoneKey, Done ? 1 : 0);
    }

    public override void Delete() => Array.ForEach([MorningStars, EveningStars, MorningDone, EveningDone], DeleteKey);
}

/// <summary>The challenge that was last begun or finished.</summary>
public sealed class DailyChallengeLastPlayedLevel : DailyChallengeBasicLevel
{
    const string Key = "DC_last_played_lvl";

    /// <summary>The day of the month.</summary>
    public int Day { get; set; } = DateTimeCheat.Today.Day;

    /// <summary>The level's word.</summary>
    public string LevelId { get; set; } = "1";

    /// <summary>The share of the level's words that were found while they were marked.</summary>
    public float Progress { get; set; }

    public bool Done { get; set; }

    /// <summary>False for a replay, which is never stored.</summary>
    public bool IsPersistentLevel { get; set; } = true;

    public override void Load()
    {
        if (!IsPersistentLevel || Json.ReadObject(Stage.Settings.GetString(Key)) is not { } members)
            return;

        var stored = new JsonDictionary(members);
        Day = stored.GetInt("day", Day);
        Stars = stored.GetInt("stars", Stars);
        LevelId = stored.GetString("levelId", LevelId);
        Progress = stored.GetFloat("progress", Progress, CultureInfo.InvariantCulture);
        IsMorning = stored.Find<bool>("isMorning") ?? IsMorning;
        Done = stored.Find<bool>("done") ?? Done;
    }

    public override void Save()
    {
        if (!IsPersistentLevel)
            return;

        var progress = Progress.ToString(CultureInfo.InvariantCulture);
        Stage.Settings.SetString(Key, Json.Write(
            new { day = Day, isMorning = IsMorning, levelId = LevelId, stars = Stars, progress, done = $"{Done}" }));
    }
}

/// <summary>Today's two results, and the challenge that the player has begun.</summary>
public sealed class DailyChallengeProgress : Progression
{
    public DailyChallengeGameLevel CurrentLevel { get; set; } = new();
    public DailyChallengeSimplifiedLevel MorningChallenge { get; } = new() { IsMorning = true };
    public DailyChallengeSimplifiedLevel EveningChallenge { get; } = new();

    Progression[] Parts => [MorningChallenge, EveningChallenge, CurrentLevel];

    public DailyChallengeSimplifiedLevel Of(bool isMorning) => isMorning ? MorningChallenge : EveningChallenge;

    public override void Load() => Array.ForEach(Parts, part => part.Load());

    public override void Save() => Array.ForEach(Parts, part => part.Save());

    public override void Delete() => Array.ForEach(Parts, part => part.Delete());
}

/// <summary>Which challenge is played, and to which day the records belong.</summary>
public sealed class DailyChallengeStatus : Progression
{
    public const string DateKey = "DailyChallengeOADate";
    const double LastDate = 2958465;

    /// <summary>The day whose challenge is played, or the day that is chosen in the calendar.</summary>
    public DateTime PlayingDate { get; set; } = DateTimeCheat.Today;

    public bool PlayingDayMorning { get; set; } = true;

    /// <summary>
    /// Whether the current challenge is played, which can be left and resumed. Otherwise it is a replay.
    /// </summary>
    public bool PlayingPersistentLevel { get; set; }

    public DailyChallengeLastPlayedLevel LastPlayedLevel { get; set; } =
        new() { IsMorning = TZDailyChallengeManagerHelper.MorningChallengeAvailableNow };

    /// <summary><see cref="Today"/> as a number: the days since 30 December 1899.</summary>
    public double OaDate { get; set; }

    /// <summary>The present day. It doesn't end at midnight while a challenge is played.</summary>
    public DateTime Today => DateTime.FromOADate(OaDate);

    public DateTime ThisMonth => Today.AddDays(1 - Today.Day);
    public DateTime ThisWeek => Today.AddDays(-(int)Today.DayOfWeek);
    public int TodayOnCalendar => Today.Day;
    public int PlayingDay => PlayingDate.Day;
    public int PlayingMonth => PlayingDate.Month;

    public override void Load()
    {
        LastPlayedLevel.Load();
        var isRead = double.TryParse(Stage.Settings.GetString(DateKey), CultureInfo.InvariantCulture, out var date);
        OaDate = isRead && date is > 0 and <= LastDate ? date : 0;
    }

    public override void Save()
    {
        LastPlayedLevel.Save();
        Stage.Settings.SetString(DateKey, OaDate.ToString(CultureInfo.InvariantCulture));
    }
}
