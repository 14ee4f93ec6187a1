/*
 * Chooses what to measure from the command line and returns the process's exit code. A first
 * argument that names a mode is handled by its own branch, which returns before the table is
 * built. Otherwise the arguments must be keys of the table, and with none the whole table runs.
 * One Figures is handed to whatever measures, and its End gives the exit code; the single start at
 * the top returns before it is made.
 */
using Glyphora.Bench;

// StartFigures.Run starts this executable with that one argument and splits its standard output
// into three numbers, so nothing else may be printed on this path.
if (args is [StartFigures.Argument])
    return StartFigures.Play();

var figures = new Figures();
// The count is required: without it the pattern fails and the word ends up at the check for
// unknown keys. A missing product becomes null.
if (args is [Marathon.Argument, var levels, .. var product])
{
    Marathon.Play(figures, int.Parse(levels), product.FirstOrDefault());
    return figures.End();
}

if (args is [FairFigures.Argument, .. var choice])
{
    FairFigures.Measure(figures, choice);
    return figures.End();
}

// The habits go by position, first a file and then a count of levels, so a count needs a file
// before it. A missing or unreadable count becomes null.
if (args is [YearFigures.Argument or YearFigures.WildArgument, var days, .. var habits])
{
    YearFigures.Play(figures, int.Parse(days), file: habits.ElementAtOrDefault(0),
        levels: int.TryParse(habits.ElementAtOrDefault(1), out var count) ? count : null,
        isWild: args[0] == YearFigures.WildArgument);
    return figures.End();
}

if (args is [KillFigures.Argument, .. var scripts])
{
    KillFigures.Measure(figures, scripts);
    return figures.End();
}

if (args is [ShapeFigures.Argument, .. var reshaped])
{
    ShapeFigures.Measure(figures, reshaped);
    return figures.End();
}

if (args is [CoverFigures.Argument, .. var sights])
{
    CoverFigures.Measure(figures, sights);
    return figures.End();
}

// The first one needs a process that has read no words yet.
OrderedDictionary<string, Action<Figures>> all = new()
{
    ["words"] = LevelFigures.Measure,
    ["challenges"] = ChallengeFigures.Measure,
    ["crosswords"] = LevelFigures.MeasureCrosswords,
    ["drawing"] = DrawingFigures.Measure,
    ["memory"] = MemoryFigures.Measure,
    ["reward"] = RewardFigures.Measure,
    ["store"] = StoreFigures.Measure,
    ["library"] = LibraryFigures.Measure,
    ["league"] = LeagueFigures.Measure,
    ["floods"] = FloodFigures.Measure,
    ["rankings"] = RankingFigures.Measure,
    ["ranking-screens"] = RankingFigures.MeasureScreens,
    ["club-screens"] = ClubScreenFigures.Measure,
    ["side-roads"] = SideRoadFigures.Measure,
    ["arcade"] = ArcadeFigures.Measure,
    ["pets"] = PetFigures.Measure,
    ["boards"] = BoardMakerFigures.Measure,
    ["ads"] = AdFigures.Measure,
    ["break"] = BreakFigures.Measure,
    ["spins"] = SpinFigures.Measure,
    ["lightning"] = LightningFigures.Measure,
    ["crowd"] = CrowdFigures.Measure,
    ["jigsaw"] = JigsawFigures.Measure,
    ["guests"] = GuestFigures.Measure,
    ["calm"] = CalmFigures.Measure,
    ["rota"] = RotaFigures.Measure,
    ["saves"] = SaveFigures.Measure,
    ["start"] = StartFigures.Measure,
    ["pictures"] = PictureFigures.Measure,
    ["analytics"] = AnalyticsFigures.Measure,
    ["reminders"] = ReminderFigures.Measure,
    ["panel"] = PanelFigures.Measure,
    ["sound"] = SoundFigures.Measure,
};
// One unknown word is enough to measure nothing and return 2.
if (args.Except(all.Keys).Any())
{
    Console.Error.WriteLine($"usage: [{string.Join("] [", all.Keys)}], or {Marathon.Argument} COUNT [PRODUCT], " +
        $"or {FairFigures.Argument} [COUNT] [GAME…] [LANGUAGE…], or {KillFigures.Argument} [WAY…] [SCRIPT…], " +
        $"or {ShapeFigures.Argument} [SCRIPT…], " +
        $"or {CoverFigures.Argument} [SHAPE…] [SCRIPT…]");
    return 2;
}

// The table's order holds, not that of the arguments: "store words" still runs "words" first, and
// a key given twice runs once.
foreach (var (_, measure) in all.Where(one => args is [] || args.Contains(one.Key)))
    measure(figures);
return figures.End();
