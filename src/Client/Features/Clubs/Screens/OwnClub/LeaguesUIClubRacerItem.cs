/*
 * Draws one club's barrow and rolls it along the race track. Add builds the parts once; after that
 * SetupUI gives the racer its club, so the same object can serve another club later. Roll sets the
 * lane and starts the movement, and Ride turns each step of it into the position, the turn of the
 * wheel and the shaking of the shield.
 */
using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Clubs;

/// <summary>
/// A club in the race: its shield in a wheelbarrow. The component's object moves along the track, and the barrow within
/// it stands in its lane.
/// </summary>
public sealed class LeaguesUIClubRacerItem : Component
{
    const float WheelSize = 38, RollSeconds = 1.3f;

    readonly SceneObject barrow, wheel, youGroup, ownTub, tub;
    readonly Artwork guildImage;
    readonly Label rankDisplay;
    Tween? rolling;
    /// <summary>
    /// Where the current or last roll ends; Ride measures the wheel and the shield from here.
    /// </summary>
    float goal;

    LeaguesUIClubRacerItem(SceneObject place)
    {
        barrow = place.Pin("Barrow", default, default);
        barrow.Pin("Shadow", new(0, 2), new(112, 20)).Add(new Painting((canvas, look, box) =>
        {
            using var shade = Shapes.Oval(box);
            canvas.Fill(shade, look.Skin.Shadow.Opacity(0.3f), blur: 8);
        }, margin: 14, state: "barrow's shade"));
        guildImage = barrow.Pin("Shield", new(12, 88), new(84)).Draw();
        tub = Tub(isOwn: false);
        ownTub = Tub(isOwn: true);
        wheel = barrow.Pin("Wheel", new(36, WheelSize / 2), new(WheelSize));
        wheel.Add(new Painting(Lane.Wheel, margin: 4, state: "barrow's wheel"));
        rankDisplay = barrow.Pin("Rank", new(6, 47), new(60, 40)).Caption(ClubKit.Edged(32));
        youGroup = barrow.Pin("You", new(12, 146), new(10, 44));
        youGroup.Add(new TagSign { Text = Texts.Say("you_upper", "YOU") });

        SceneObject Tub(bool isOwn)
        {
            var thing = barrow.Pin("Tub", new(0, 35), new(130, 70));
            thing.Add(new Painting(
                (canvas, look, box) => Lane.Barrow(canvas, look, box, isOwn), 10, ("barrow", isOwn)));
            return thing;
        }
    }

    public static LeaguesUIClubRacerItem Add(SceneObject track)
    {
        var place = new SceneObject("Racer", track) { Anchor = default, Size = default };
        return place.Add(new LeaguesUIClubRacerItem(place));
    }

    public void SetupUI(int avatarId, bool yours, int rank)
    {
        guildImage.Name = LeaguesUIManager.GuildAvatarHandler.GetAvatarSpriteByID(avatarId);
        youGroup.IsOn = yours;
        ownTub.IsOn = yours;
        tub.IsOn = !yours;
        rankDisplay.Text = $"{rank}";
        // The player's own barrow goes to the front and others to the back, so among the others
        // the one set up last lies furthest behind.
        Object.SiblingIndex = yours ? int.MaxValue : 0;
    }

    /// <param name="rut">How far above the road's lower edge the barrow rides.</param>
    public void Roll(float from, float to, float rut)
    {
        barrow.Y = rut;
        // An update during the roll passes the goal as from as well, because the caller has
        // already stored it as last seen. Without this check the barrow would jump to its goal.
        if (to == goal && rolling is { IsOver: false })
            return;

        rolling?.Stop();
        Object.X = from;
        goal = to;
        rolling = from == to ? null : Object.Animate(from, to, RollSeconds, Ride, Ease.InOutCubic);
    }

    void Ride(float x)
    {
        Object.X = x;
        // One full turn for each circumference travelled, about 119 units for a wheel of 38.
        // Counting back from the goal makes the wheel end upright.
        wheel.Rotation = Math.Abs(x - goal) < 0.01f ? 0 : (goal - x) / WheelSize * 360 / MathF.PI;
        // The shield hops up to 3 units and is back at its resting height of 88 when the goal is
        // reached.
        guildImage.Object.Position = new Vector2(12, 88 + 3 * Math.Abs(MathF.Sin((goal - x) / 14)));
    }
}
