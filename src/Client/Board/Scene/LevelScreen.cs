namespace Glyphora.Client;

/// <summary>
/// Gives everything around the board and the wheel its size and its position. A feature says once, when the game
/// starts, what it puts into every level: <c>LevelScreen.Add(LevelEntry.Goals, Build);</c>
/// </summary>
public sealed class LevelScreen : MonoSingleton<LevelScreen>
{
    /// <summary>The room kept free on both sides of the word.</summary>
    const float BesideWord = 12;

    /// <summary>How far the button on the tray's edge reaches below it.</summary>
    const float Overhang = 44;

    /// <summary>
    /// From this distance on, the corners lie beside the widest board, which may then grow between them.
    /// </summary>
    const float CornersBesideBoard = 560;

    /// <summary>The lower end of the title, from the upper edge.</summary>
    const float BelowTitle = 112;

    /// <summary>How far a tip's tail reaches over the tray's frame.</summary>
    const float OverFrame = 22;

    const float TipWidth = 700, WidestTip = 1000;

    /// <summary>
    /// How far praise stands above the preview's row, or above the tray, where there is room; half its height.
    /// </summary>
    const float PraiseRise = 62, PraiseClear = 54;

    sealed class Additions
    {
        public readonly SortedDictionary<LevelEntry, Action<SceneObject>> Entries = [];
        public readonly List<(string Name, Action<SceneObject> Build)> Overlays = [];
    }

    readonly Dictionary<LevelEntry, LevelSlot> slots = [];
    readonly SceneObject level, top, overlays;
    readonly BoardRoom room;
    float upperRows;

    /// <param name="level">An object that fills the screen. It fades when the level is won; the top row stays.</param>
    /// <param name="board">The board, which hangs from the middle of the upper edge.</param>
    public LevelScreen(SceneObject level, WordRegionBase board)
    {
        this.level = new SceneObject("Places", level).Fill();
        top = new SceneObject("Top", level.Parent).Fill();
        overlays = new SceneObject("Overlays", level.Parent).Fill();
        var compliment = new SceneObject("Compliment", overlays) { Anchor = new(0.5f, 1) };
        Compliment = compliment.Add(new TZCompliment(compliment));
        room = new(board);
    }

    /// <summary>How wide the word in the preview's place is now, or its praise; 0 while there is none.</summary>
    public required Func<float> WordWidth { get; init; }

    /// <summary>The word of praise. It stays visible while the level fades.</summary>
    public TZCompliment Compliment { get; }

    /// <summary>The praise for a streak.</summary>
    public SceneObject? Praise { get; init; }

    /// <summary>The height of what is free between the upper rows and the tray.</summary>
    public float RoomAboveBoard => -room.TrayTop - upperRows;

    /// <summary>Whether a message above the tray has no room below the title, as in a wide window.</summary>
    bool IsMessageOverTitle =>
        TZGameplayMessage.Instance is { Reach: > 0 } message && room.TrayTop + message.Reach > -BelowTitle;

    /// <summary>
    /// Something that drifts along the preview's row. While it is switched on, the entries there fade as it passes.
    /// </summary>
    public SceneObject? Passer { get; set; }

    /// <summary>Puts a thing into its place in every level.</summary>
    /// <param name="build">
    /// Fills an object that has its size and position already. While that is switched off, it leaves no gap.
    /// </param>
    public static void Add(LevelEntry entry, Action<SceneObject> build)
    {
        if (!Stage.One<Additions>().Entries.TryAdd(entry, build))
            Log.Error($"{entry} was added to the level's screen twice.");
    }

    /// <summary>Puts a manager into every level.</summary>
    public static void Add<T>() where T : Component, new() => AddOverlay(typeof(T).Name, place => place.Add<T>());

    /// <summary>Puts something that has no place into every level.</summary>
    /// <param name="build">Fills an object as large as the screen, above the level and below all that flies.</param>
    public static void AddOverlay(string name, Action<SceneObject> build) =>
        Stage.One<Additions>().Overlays.Add((name, build));

    /// <summary>
    /// The object of an entry, for a lesson to point at or a prize to fly to; null while it isn't shown.
    /// </summary>
    public SceneObject? Find(LevelEntry entry) => Stands(entry) ? slots[entry].Thing : null;

    /// <summary>The object of an entry that the scene fills itself.</summary>
    public SceneObject Put(LevelEntry entry)
    {
        var place = LevelPlace.All.Single(place => place.Entries.Any(known => known.Entry == entry));
        var size = place.Entries.Single(known => known.Entry == entry).Size;
        var stays = place.Band is LevelBand.Top or LevelBand.BelowTop || entry == LevelEntry.StarBar;
        slots.Add(entry, new(entry, size, stays ? top : level));
        return slots[entry].Thing;
    }

    /// <summary>
    /// Builds what features have added, as the last step of the scene. If one feature fails, the others are still
    /// built.
    /// </summary>
    public void BuildAdditions()
    {
        var additions = Stage.One<Additions>();
        foreach (var (entry, build) in additions.Entries)
            Build($"{entry}", () => Put(entry), build);
        foreach (var (name, build) in additions.Overlays)
            Build(name, () => new SceneObject(name, overlays).Fill(), build);

        // A tool's message stands above the tool, and has to lie over the next tool there.
        foreach (var entry in slots.Keys.Order())
            slots[entry].ComeToFront();
        Arrange();

        static void Build(string name, Func<SceneObject> make, Action<SceneObject> build)
        {
            SceneObject? thing = null;
            try
            {
                build(thing = make());
            }
            catch (Exception exception)
            {
                Log.Error($"{name} could not be put on the level's screen", exception);
                thing?.Destroy();
            }
        }
    }

    /// <summary>Shows a tip for a cell without hiding a word: above the tray if there is room, else below it.</summary>
    public void ShowTip(DynamicToolTip tip, Cell cell, string text, float seconds)
    {
        var shape = new Shape(Stage.Screen.Canvas.Y);
        var wheel = LevelPlace.WheelY(shape) + LevelPlace.WheelRadius(shape) - shape.Height;
        var below = room.TrayEdge - wheel;
        tip.Object.Width = TipWidth;
        tip.Box.Text = text;
        if (tip.Box.NeededHeight > Math.Max(RoomAboveBoard, below) - OverFrame)
            tip.Object.Width = WidestTip; // in fewer lines

        var isAbove = tip.Box.NeededHeight <= RoomAboveBoard - OverFrame / 2;
        var edge = shape.Height / 2 + (isAbove ? room.TrayTop - OverFrame : room.TrayEdge + OverFrame);
        var cellEdge = cell.Object.AtWorld(new(0, cell.Object.Height * (isAbove ? 0.5f : -0.5f))).Y;
        tip.ShowToolTip(cell.Object, text, isAbove, seconds, tip.Object.Width, offset: new(0, edge - cellEdge));
    }

    protected override void OnLateUpdate() => Arrange();

    void Arrange()
    {
        var shape = new Shape(Stage.Screen.Canvas.Y);
        var hasCorners = Corners.Beside(Stage.Screen) >= CornersBesideBoard;
        var second = Math.Max(
            TallestIn(LevelBand.Second, !hasCorners), TallestIn(LevelBand.BelowTop, !hasCorners));
        var above = second > 0 ? second / 2 - LevelPlace.SecondRowY : 0;
        var below = IsFilled(LevelEntry.FastFinish)
            ? LevelPlace.Round / 2 + Overhang
            : TallestIn(LevelBand.Preview) / 2;
        upperRows = Math.Max(above, BelowTitle);
        room.Fit(shape, above, below, hasCorners);

        var row = LevelPlace.PreviewY(shape) - shape.Height;
        var rise = Math.Clamp(room.TrayEdge - row - PraiseClear, 0, PraiseRise);
        Praise?.Y = rise;
        var message = TZGameplayMessage.Instance?.Reach ?? 0;
        rise = Math.Clamp(RoomAboveBoard / 2, PraiseClear, PraiseRise) + message;
        Compliment.Object.Y = Math.Min(room.TrayTop + rise, -BelowTitle - PraiseClear / 2);
        Compliment.Enabled = message == 0 || // or it would hide the message
            Compliment.Object.Y - PraiseClear / 2 > room.TrayTop + message;

        var word = WordWidth();
        foreach (var place in LevelPlace.All)
            Arrange(place, place.Y(shape, room.TrayEdge), word);
    }

    void Arrange(LevelPlace place, float y, float word)
    {
        var width = -place.Gap;
        foreach (var (entry, size) in place.Entries)
            width += Stands(entry) ? size.X + place.Gap : 0;

        var left = place.X + place.Side * Corners.Beside(Stage.Screen) - width * place.Pivot;
        foreach (var (entry, size) in place.Entries)
        {
            if (!slots.TryGetValue(entry, out var slot))
                continue;

            if (!Stands(entry))
            {
                slot.LeaveRow();
                slot.MakeWay(HasRival(entry));
                continue;
            }

            // In a row to the right of the word, the first entry is the nearest, and all of them fade together.
            var nearest = place.X > 0 ? place.X : -(left + size.X);
            var isReached = place.Band == LevelBand.Preview && entry != LevelEntry.Streak && word > 0 &&
                word / 2 + BesideWord > nearest;
            slot.StandAt(left + size.X / 2, y);
            slot.MakeWay(isReached || place.Band == LevelBand.Preview && IsPassed(left, left + size.X) ||
                entry == LevelEntry.Title && IsMessageOverTitle);
            left += size.X + place.Gap;
        }
    }

    /// <summary>
    /// The height of the tallest entry of a row. The streak's sign doesn't count: it is low, and comes with the first
    /// word of every level.
    /// </summary>
    float TallestIn(LevelBand band, bool withCorners = true)
    {
        var height = 0f;
        foreach (var place in LevelPlace.All)
        {
            if (place.Band != band || place.Side != 0 && !withCorners)
                continue;

            foreach (var (entry, size) in place.Entries)
            {
                if (entry != LevelEntry.Streak && IsFilled(entry))
                    height = Math.Max(height, size.Y);
            }
        }

        return height;
    }

    bool IsPassed(float left, float right) => Passer is { IsOn: true } passer &&
        Math.Abs(passer.X - Math.Clamp(passer.X, left, right)) < passer.Width * passer.Scale.X / 2;

    bool IsFilled(LevelEntry entry) => slots.TryGetValue(entry, out var slot) && slot.IsFilled;

    bool HasRival(LevelEntry entry)
    {
        foreach (var rival in LevelPlace.RivalsOf(entry))
        {
            if (IsFilled(rival))
                return true;
        }

        return false;
    }

    bool Stands(LevelEntry entry) => IsFilled(entry) && !HasRival(entry);
}
