namespace Glyphora.Client;

/// <summary>
/// Gives everything around the board and the wheel its size and its position. A feature says once, when the game
/// starts, what it puts into every level: <c>LevelScreen.Add(LevelEntry.Goals, Build);</c>
/// </summary>
public sealed class LevelScreen : MonoSingleton<LevelScreen>
{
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

    /// <summary>How far praise stands above a word that the player spells already.</summary>
    const float AboveWord = 100;

    /// <summary>The gap between the tray and a message or notice above it.</summary>
    const float AboveTray = 8;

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

    /// <summary>The word of praise. It stays visible while the level fades.</summary>
    public TZCompliment Compliment { get; }

    /// <summary>The praise for a streak.</summary>
    public SceneObject? Praise { get; init; }

    /// <summary>The lowest point that a notice may reach, from the upper edge.</summary>
    public float OverTray => room.TrayTop + AboveTray;

    /// <summary>The tray's lower end, from the lower edge.</summary>
    public float UnderTray => Stage.Screen.Canvas.Y + room.TrayEdge;

    /// <summary>The height of what is free between the upper rows and the tray.</summary>
    public float RoomAboveBoard => -room.TrayTop - upperRows;

    /// <summary>Where a daily challenge praises a star, from the upper edge.</summary>
    public float PraiseOfStar => Row + (HasRoomOverWord ? AboveWord : 0);

    /// <summary>The middle of the preview's row, from the upper edge.</summary>
    float Row => LevelPlace.PreviewY(new(Stage.Screen.Canvas.Y)) - Stage.Screen.Canvas.Y;

    /// <summary>What is free above the middle of that row, up to the tray or what hangs from it.</summary>
    float RoomOverRow => room.TrayEdge - Row - (IsFilled(LevelEntry.FastFinish) ? Overhang : 0);

    /// <summary>
    /// Whether what appears above the board stands in the title's place, since above the tray it would hide an event's
    /// clock.
    /// </summary>
    bool TakesTitle => HidesUpperRows && (HasCorners || TallestIn(LevelBand.Second, withCorners: false) > 0);

    /// <summary>Whether praise above the tray would hide what stands in the upper rows.</summary>
    bool HidesUpperRows => FreeAboveBoard < 2 * PraiseClear;

    /// <summary>How much there is between the balances.</summary>
    float TitleWidth => slots[LevelEntry.Title].Thing.Width + 2 * Corners.Beside(Stage.Screen);

    /// <summary>The same as <see cref="RoomAboveBoard"/>, also while the board leaves after the last word.</summary>
    float FreeAboveBoard => -room.RestingTop - upperRows;

    bool HasCorners => Corners.Beside(Stage.Screen) >= CornersBesideBoard;

    bool HasRoomOverWord => RoomOverRow >= AboveWord + PraiseClear;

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
        tip.ShowToolTip(cell.Object, text, displayDuration: seconds);
        tip.Object.KeepBeside(cell.Object, _ => Place(tip, cell));
    }

    /// <summary>
    /// Down to where a tip about this thing may hang, from the middle of the canvas; null if it doesn't stand above the
    /// board.
    /// </summary>
    public float? FloorBelow(SceneObject thing)
    {
        var floor = Stage.Screen.Canvas.Y / 2 + OverTray;
        return thing.Scene == Object.Scene && thing.AtWorld(default).Y > floor ? floor : null;
    }

    /// <summary>
    /// How far the tray reaches from the middle towards a thing that stands beside it, as in a wide window; null if the
    /// thing stands elsewhere.
    /// </summary>
    public float? TrayBeside(SceneObject thing)
    {
        var (at, top) = (thing.AtWorld(default), Stage.Screen.Canvas.Y / 2);
        var isBeside = at.Y <= top + OverTray && at.Y > top + room.TrayEdge && Math.Abs(at.X) > room.TrayWidth / 2;
        return thing.Scene == Object.Scene && isBeside ? room.TrayWidth / 2 : null;
    }

    /// <summary>
    /// Places praise while the player spells on: above the word or, if the board leaves no room there, above the tray
    /// or in the title's place.
    /// </summary>
    /// <param name="praise">A child of the preview's row.</param>
    public void PlaceOverWord(SceneObject praise, float width)
    {
        var takesTitle = !HasRoomOverWord && HidesUpperRows;
        var y = HasRoomOverWord ? Row + AboveWord : takesTitle ? LevelPlace.TopRowY : room.TrayTop + PraiseClear;
        praise.Position = new(takesTitle ? LevelPlace.TitleX : 0, y - Row);
        praise.Scale = new(takesTitle ? Math.Min(1, TitleWidth / width) : 1);
    }

    protected override void OnLateUpdate() => Arrange();

    void Arrange()
    {
        var shape = new Shape(Stage.Screen.Canvas.Y);
        var hasCorners = HasCorners;
        var second = Math.Max(
            TallestIn(LevelBand.Second, !hasCorners), TallestIn(LevelBand.BelowTop, !hasCorners));
        var above = second > 0 ? second / 2 - LevelPlace.SecondRowY : 0;
        var below = IsFilled(LevelEntry.FastFinish)
            ? LevelPlace.Round / 2 + Overhang
            : TallestIn(LevelBand.Preview) / 2;
        upperRows = Math.Max(above, BelowTitle);
        room.Fit(shape, above, below, hasCorners);

        Praise?.Y = Math.Clamp(RoomOverRow - PraiseClear, 0, PraiseRise);
        if (TZGameplayMessage.Instance is { } message)
            Place(message);
        PlaceCompliment();
        Momentary.Arrange();
        foreach (var place in LevelPlace.All)
            Arrange(place, place.Y(shape, room.TrayEdge));
    }

    /// <summary>Above the tray, or in the title's place where that would hide buttons.</summary>
    void PlaceCompliment()
    {
        var isClear = !HidesUpperRows;
        var place = Compliment.Object;
        place.Position = isClear
            ? new(0, room.RestingTop + Math.Min(FreeAboveBoard / 2, PraiseRise))
            : new(LevelPlace.TitleX, LevelPlace.TopRowY);
        place.Scale = new(isClear ? 1 : Math.Min(1, TitleWidth / Compliment.Width));
    }

    void Place(TZGameplayMessage message)
    {
        var takesTitle = TakesTitle && !message.HasLines;
        message.Widest = takesTitle ? TitleWidth : float.MaxValue;
        message.Object.Position =
            takesTitle ? new(LevelPlace.TitleX, LevelPlace.TopRowY - message.Height / 2) : new(0, OverTray);
    }

    void Place(DynamicToolTip tip, Cell cell)
    {
        var shape = new Shape(Stage.Screen.Canvas.Y);
        var wheel = LevelPlace.WheelY(shape) + LevelPlace.WheelRadius(shape) - shape.Height;
        var below = room.TrayEdge - wheel;
        var isNarrow = tip.Box.HeightIn(TipWidth) <= Math.Max(RoomAboveBoard, below) - OverFrame;
        var width = isNarrow ? TipWidth : WidestTip; // in fewer lines
        tip.Object.Size = new(width, tip.Box.HeightIn(width));

        var isAbove = tip.Object.Height <= RoomAboveBoard - OverFrame / 2;
        var edge = shape.Height / 2 + (isAbove ? room.TrayTop - OverFrame : room.TrayEdge + OverFrame);
        var cellEdge = cell.Object.AtWorld(new(0, cell.Object.Height * (isAbove ? 0.5f : -0.5f))).Y;
        tip.Place(cell.Object, isAbove, offset: new(0, edge - cellEdge));
    }

    void Arrange(LevelPlace place, float y)
    {
        var width = -place.Gap;
        foreach (var (entry, size) in place.Entries)
            width += Stands(entry) ? size.X + place.Gap : 0;

        var left = place.X + place.Side * Corners.Beside(Stage.Screen) - width * place.Pivot;
        var isReached = place.Band == LevelBand.Preview && IsReached(place);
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

            slot.StandAt(left + size.X / 2, y);
            slot.MakeWay(isReached);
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

    /// <summary>Whether a word or its praise reaches the row. All its entries fade together then.</summary>
    bool IsReached(LevelPlace place)
    {
        foreach (var (entry, _) in place.Entries)
        {
            if (Stands(entry) && slots[entry].IsCovered)
                return true;
        }

        return false;
    }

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
