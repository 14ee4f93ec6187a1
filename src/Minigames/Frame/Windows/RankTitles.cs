using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

static class RankTitles
{
    const float Height = 96;

    /// <summary>
    /// Adds words on felt, where the light colours of the ranks can be read. Without words it adds nothing.
    /// </summary>
    public static T OnPlaque<T>(this T flow, string words, TextStyle style, float width) where T : Flow => words == ""
        ? flow
        : flow.Own("Rank", new(width, Height), place =>
        {
            place.Add(new Painting(Stall.Plaque, margin: 24, state: "plaque"));
            new SceneObject("Words", place).Fill(left: 44, right: 44).Add(new Label(words, style) { Wraps = false });
        });

    /// <summary>Adds a rank's name in its colour, between two of its rosettes.</summary>
    public static T RankTitle<T>(this T flow, MinigameLevelRank rank, string words) where T : Flow
    {
        var rosette = MinigameRankSpriteDisplay.Of(rank, RankDisplayType.Medium) ?? "";
        return words == "" ? flow : flow.Row(gap: 15, content: row => row
            .Art(out _, rosette, height: 110)
            .OnPlaque(words, Theme.Skin.OnDark(50) with { Color = rank.TitleColor }, width: 440)
            .Art(out _, rosette, height: 110));
    }
}
