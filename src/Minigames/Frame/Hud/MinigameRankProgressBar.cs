using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

public enum RankDisplayType { Small, Medium, Large }

/// <summary>Finds the picture of a rank's rosette.</summary>
public static class MinigameRankSpriteDisplay
{
    /// <returns>The picture's name; null before the first rank, and while the fair's bundle isn't there.</returns>
    public static string? Of(MinigameLevelRank rank, RankDisplayType size) => rank.RankLevel > 0
        ? Bundles.PictureOr(Bundles.Framework, $"Icon_{size}_{rank.Known ?? MinigameLevelRank.RankNames.None}")
        : null;

    /// <summary>The rosette for a booth, where no game is running.</summary>
    public static string? Of(MinigameLevelRank.RankNames rank) => rank > MinigameLevelRank.RankNames.None
        ? Bundles.PictureOr(Bundles.Framework, $"Icon_{RankDisplayType.Medium}_{rank}")
        : null;
}

/// <summary>A groove that fills in a rank's colour.</summary>
public sealed class RankGroove : Painting
{
    public RankGroove() => Margin = 4;

    public SKColor Color
    {
        get;
        set => Change(ref field, value);
    }

    /// <summary>How full the groove is, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set => Change(ref field, Math.Clamp(value, 0, 1));
    }

    /// <summary>Where the checkpoints lie, from 0 to 1.</summary>
    public IReadOnlyList<float> Ticks { get; init; } = [];

    protected override void Paint(SKCanvas canvas, Look look, SKRect box)
    {
        var tone = new EnamelTone(Color.Towards(Palette.White, 0.45f), Color, Color.Darker(0.4f), Palette.White);
        Client.Painters.ProgressBar.Paint(canvas, look, box, Fill, tone);
        foreach (var tick in Ticks.Where(tick => tick < 1))
        {
            using var mark = Shapes.Rounded(Geometry.BoxAround(box.At(tick, 0.5f), 4, box.Height - 10), 2);
            canvas.Fill(mark, look.Skin.Paper.Shade.Darker(0.3f).Opacity(0.6f));
        }
    }
}

/// <summary>
/// Shows the way through the current rank: a flag on the last checkpoint, and the next rank's rosette at the end.
/// </summary>
public sealed class MinigameRankProgressBar
{
    public const float Height = 170;

    const float GrooveY = 40, FlagSize = 116, RosetteSize = 130;

    readonly RankGroove groove;
    readonly SceneObject flag;
    readonly float before, now;

    public MinigameRankProgressBar(SceneObject place)
    {
        var host = MinigameManager.Instance!;
        var rank = host.GetCurrentRank;
        var reached = host.CheckpointsInRank;
        float[] ticks = [.. rank.RankCheckpoints.Select(at => (float)at / rank.RankCheckpoints[^1])];
        (before, now) = (ticks.ElementAtOrDefault(reached - 2), ticks.ElementAtOrDefault(reached - 1));

        var track = new SceneObject("Groove", place)
        {
            AnchorMin = new(0, 0), AnchorMax = new(1, 0), SizeDelta = new(-RosetteSize * 0.7f, 52),
            Position = new(-RosetteSize * 0.35f, GrooveY),
        };
        groove = track.Add(new RankGroove { Color = rank.Color, Fill = now, Ticks = ticks });
        flag = new SceneObject("Flag", track, active: reached > 0)
        {
            Anchor = new(now, 0.5f), Pivot = Flag.Foot, Size = new(FlagSize),
        };
        flag.Add(new Artwork { Name = Flag.Picture });
        new SceneObject("Next rank", place)
        {
            Anchor = new(1, 0), Position = new(-RosetteSize * 0.45f, GrooveY - 8), Size = new(RosetteSize),
        }.Add(new Artwork { Name = MinigameRankSpriteDisplay.Of(host.GetNextRank, RankDisplayType.Medium) ?? "" });
    }

    /// <summary>A sentence such as "Only 85% of players reach Gold".</summary>
    public static string Tooltip => string.Format(
        Texts.Say("only_#_reach_rank", "Only {0}% of players reach {1}"),
        MinigameManager.Instance!.GetCurrentRank.PercentPlayersComplete.ToString("0.##", Localization.Numbers),
        MinigameManager.Instance.GetNextRank.Title);

    /// <summary>Lets the groove fill up to the new checkpoint, and the flag drop into it.</summary>
    public Sequence PlantFlag()
    {
        groove.Fill = before;
        flag.Scale = default;
        return flag.Sequence()
            .Wait(0.3f)
            .Append(groove.Object.Animate(before, now, 0.5f, fill => groove.Fill = fill, Ease.InOutQuad))
            .Append(flag.Grow(1, 0.12f))
            .Join(flag.MoveY(0, 0.22f, Ease.InQuad, from: 150))
            .Call(() =>
            {
                MinigameAudioController.PlayGameSpecificSound("FlagPlanted");
                Sparks.Burst(flag, reach: 1.4f);
            })
            .Append(flag.PunchRotation(14, 0.6f, vibrato: 4));
    }
}
