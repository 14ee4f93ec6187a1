namespace Glyphora.Client;

/// <summary>
/// Places every entry of the lobby and of the row after a level. A feature calls this once, when the game starts:
/// <c>Lobby.Add(LobbyEntry.Clubs, Build);</c>
/// </summary>
public sealed class Lobby : Component
{
    const float Gap = 16;

    /// <summary>The distance from one medal to the next, with room for a tag.</summary>
    const float Pitch = 156;

    sealed class Additions : List<(LobbyEntry Entry, Action<LobbySpot> Build)>;

    readonly List<(LobbyPlace Place, SceneObject Room)> places = [];
    readonly List<LobbySpot> spots = [], standing = [];

    /// <summary>The window that contains the column; null in the lobby.</summary>
    public LevelCompletePopup? AfterLevel { get; init; }

    /// <summary>
    /// Adds an entry to the lobby. Several offers may share one entry; the first that is available is shown.
    /// </summary>
    /// <param name="build">Fills a spot, each time that the lobby or the window after a level is built.</param>
    public static void Add(LobbyEntry entry, Action<LobbySpot> build) => Stage.One<Additions>().Add((entry, build));

    /// <summary>
    /// The entry that is shown now, for a lesson to point at or a prize to fly to; null if nothing does.
    /// </summary>
    public static LobbySpot? Find(LobbyEntry entry) => Stage.Current.Scenes.Find<Lobby>()?.Standing(entry);

    /// <summary>Builds what features have added for a place. If one fails, the others are still built.</summary>
    /// <param name="room">The object for the place's entries. It is hidden while there are none.</param>
    /// <param name="own">The scene's own entries.</param>
    public void Furnish(LobbyPlace place, SceneObject room, params (LobbyEntry Entry, Action<LobbySpot> Build)[] own)
    {
        places.Add((place, room));
        room.GetOrAdd<Group>();
        foreach (var entry in place.Entries)
        {
            foreach (var (_, build) in own.Concat(Stage.One<Additions>()).Where(added => added.Entry == entry))
            {
                var spot = new LobbySpot(place, entry, room, AfterLevel);
                spots.Add(spot);
                spot.Fill(build);
            }
        }
    }

    internal bool Has(LobbyEntry entry) => First(entry) != null;

    internal bool Stands(LobbyEntry entry) => Standing(entry) != null;

    protected override void OnLateUpdate()
    {
        foreach (var spot in spots)
            spot.Ask();
        foreach (var (place, room) in places)
        {
            standing.Clear();
            foreach (var spot in spots)
            {
                if (spot.Place == place && spot.Show(Standing(spot.Entry) == spot))
                    standing.Add(spot);
            }

            room.Get<Group>()!.Alpha = standing.Count > 0 ? 1 : 0;
            Arrange(place.Arrangement, room);
        }

        if (AfterLevel == null)
            Momentary.Arrange(); // else the level's screen does
        foreach (var spot in spots)
            spot.MakeWay();
    }

    LobbySpot? First(LobbyEntry entry)
    {
        foreach (var spot in spots)
        {
            if (spot.Entry == entry && spot.IsFilled)
                return spot;
        }

        return null;
    }

    LobbySpot? Standing(LobbyEntry entry) =>
        First(entry) is { } spot && !spot.Place.StepsBack(entry, this) ? spot : null;

    void Arrange(Arrangement arrangement, SceneObject room)
    {
        var width = -Gap;
        foreach (var spot in standing)
            width += spot.Width + Gap;
        var left = arrangement switch
        {
            Arrangement.FromLeft => 0,
            Arrangement.FromRight => -width,
            _ => -width / 2,
        };

        for (var i = 0; i < standing.Count; i++)
        {
            var spot = standing[i];
            if (arrangement == Arrangement.Column)
            {
                var scale = Math.Min(room.Width / Medal.Size, room.Height / (standing.Count * Pitch));
                spot.StandAt(new(0, room.Height / 2 - (i * Pitch + Medal.Size / 2) * scale), scale);
            }
            else if (arrangement == Arrangement.Shelf)
                spot.StandAt(new(((i + 0.5f) / standing.Count - 0.5f) * room.Width, 0), room.Height / ShelfItem.Size.Y);
            else
                spot.StandAt(new(left + spot.Width / 2, 0), scale: 1);
            left += spot.Width + Gap;
        }
    }
}
