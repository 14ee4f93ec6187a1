/*
 * Lays out and fills the parts that rankings have in common. A derived row calls AddWho and
 * AddScore once to build them, then ShowRank whenever it has a player to show.
 */
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// A row of a ranking: place, face, name and golden currency. The player's own row has a colour of its own.
/// </summary>
public abstract class RankRow<T> : ListRow<T>
{
    /// <summary>
    /// Null until AddWho and AddScore have run. ShowRank uses them all, so both must come first.
    /// </summary>
    Artwork medal = null!;
    Label rank = null!, name = null!, score = null!;
    AvatarSlotUGUI face = null!;
    SceneObject computerMark = null!;

    protected SceneObject NamePlace => name.Object;

    /// <summary>
    /// The parent holds the number and the apple, so changing it affects both.
    /// </summary>
    protected SceneObject ScorePlace => score.Object.Parent!;

    protected void AddWho(Flow row)
    {
        // Medal and number share this place; ShowRank leaves one of them blank.
        var place = row.Put("Place", 92, 92);
        medal = place.Pin("Medal", default, new(100)).Draw();
        rank = place.Pin("Rank", default, new(108, 70)).Caption(Theme.Skin.Heading);
        face = ClubKit.AddFace(row.Put("Face", 92, 92));
        computerMark = face.Object.Pin("Computer", new(36, -30), new(38)).Draw("clubs/computer").Object;
        row.Literal(out name);
    }

    protected void AddScore(Flow row)
    {
        var place = row.Put("Score", 184, 70);
        score = place.Pin("Number", new(-30, 0), new(124, 70)).Caption(Theme.Skin.Heading);
        place.Pin("Apple", new(66, 2), new(52)).Draw("apple");
    }

    /// <param name="place">The place, counted from 1.</param>
    protected void ShowRank(int place, Profile who, string points, bool isMe)
    {
        // Place 2 gives "medal/2" and no number, place 4 only the number. Both are set each time,
        // so nothing stays from an earlier player.
        var isMedal = place is >= 1 and <= 3;
        medal.Name = isMedal ? $"medal/{place}" : "";
        rank.Text = isMedal ? "" : ClubKit.Whole(place);
        name.Text = who.Name;
        score.Text = points;
        computerMark.IsOn = who.IsComputer;
        face.Setup(who);

        Tone = isMe ? Client.Tone.Own : null;
        var figures = isMe ? Theme.Skin.Enamel(Client.Tone.Own).Label(42) : Theme.Skin.Heading;
        rank.Style = figures;
        // A copy, so the rank keeps its own anchor.
        score.Style = figures with { Anchor = Side.Right };
        name.Style = (isMe ? figures : Theme.Skin.Body).Left();
    }
}
