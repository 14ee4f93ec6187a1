/*
 * Shows the zoo on a shelf that Add paints and Furnish fills with empty tiles, labels and arrows.
 * SetupZooTiles then puts in the player's data and must come after Add, because the fields are
 * null until Furnish has run. It ends in UpdateZooTiles, which the arrows also call to move a
 * window of slots along the collection. The start of that window is the state that the calls
 * share.
 */
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.DailyChallenge;

/// <summary>
/// Shows the zoo on a shelf: the two animals that come next above, and those that the player has below.
/// </summary>
public sealed class DailyChallengeZooTileAreaUI : Component
{
    const int PREV = -1, NEXT = 1, Slots = 4;
    const float Frame = 12, ArrowSize = 72;

    /// <summary>
    /// Slots and vacancies run in parallel: the same index means the same place on the shelf, and
    /// at most one of the two is on.
    /// </summary>
    readonly List<TZDailyChallengeZooTile> slots = [];
    readonly List<SceneObject> vacancies = [];
    TZDailyChallengeZooTile monthTile = null!, lifetimeTile = null!;
    Label month = null!, currentMonthStars = null!, lifetimeStars = null!, emptyText = null!;
    RoundButton leftArrowBtn = null!, rightArrowBtn = null!;
    TZDailyChallengeFunFact? funFact;
    /// <summary>
    /// Index in the collection of the animal in the first slot. It outlives a new SetupZooTiles, so
    /// the player's place on the shelf is kept as far as the collection allows.
    /// </summary>
    int currentStartNavigationIndex;

    static TZDailyChallengeManager Manager => TZDailyChallengeManager.Instance!;

    public static DailyChallengeZooTileAreaUI Add(SceneObject shelf)
    {
        shelf.Add(new Painting(PaintShelf, margin: 40, state: "zoo"));
        var zoo = shelf.Add(new DailyChallengeZooTileAreaUI());
        zoo.Furnish();
        return zoo;
    }

    public void SetupZooTiles()
    {
        var history = Manager.MonthHistory;
        month.Text = TZDailyChallengeManagerHelper.NameOfMonth(Manager.Status.Today.Month);
        currentMonthStars.Text = Short(history.Stars);
        lifetimeStars.Text = Short(App.Player.DcStars);

        // The argument also stores the month's animal in the history; the lookup alone would not
        // record it.
        var ofMonth = ZooTilePool.OfMonth(history.Tile = Manager.Zoo.GetMonthTileName());
        // The pool gives each monthly animal the same number of stars, so the number from the
        // economy replaces it. The copy leaves the shared pool unchanged.
        monthTile.Setup(
            ofMonth == null ? null : ofMonth with { RequiredStars = Manager.Econ!.StarsFor(ofMonth) }, history.Stars);
        lifetimeTile.Setup(ChallengeZoo.GetNextLifetimeTile(), App.Player.DcStars);
        UpdateZooTiles(0);

        static string Short(int stars) =>
            MetricSystem.Abbreviate(stars, maxSigFigs: 3, maxValueWithoutAbbr: 1000, withSpaces: false);
    }

    public void UpdateZooTiles(int step)
    {
        var tiles = Manager.Zoo.ZooTileCollection;
        // With 6 animals and 4 slots the window can start at 0, 1 or 2. With 3 animals the
        // difference is -1, and without Max the Clamp below would throw.
        var last = Math.Max(0, tiles.Count - Slots);
        var first = currentStartNavigationIndex = Math.Clamp(currentStartNavigationIndex + step, 0, last);
        leftArrowBtn.Object.IsOn = rightArrowBtn.Object.IsOn = last > 0;
        (leftArrowBtn.IsInteractable, rightArrowBtn.IsInteractable) = (first > 0, first < last);
        emptyText.Object.IsOn = tiles.Count == 0;
        foreach (var (index, slot) in slots.Index())
        {
            // Past the end of the collection this gives null, which turns the slot off and its
            // vacancy on. In an empty zoo the vacancies stay off too, and the text takes their
            // place.
            var tile = tiles.ElementAtOrDefault(first + index);
            slot.Object.IsOn = tile != null;
            vacancies[index].IsOn = tile == null && tiles.Count > 0;
            // A month's animal was earned with the stars of one month, so it counts as unlocked
            // here without a comparison to the lifetime stars.
            slot.Setup(tile, App.Player.DcStars, tile is { IsOfMonth: true });
            if (step != 0)
                slot.Object.MoveX(0, 0.2f, Ease.OutCubic, from: step * 60);
        }
    }

    /// <summary>
    /// The card also destroys itself when its time is up, while this field still refers to it, so
    /// it is checked before use.
    /// </summary>
    public void HideFunFactPopup() => funFact.Alive()?.HideFunFact();

    /// <summary>Paints the shelf, which a board divides into two rows.</summary>
    static void PaintShelf(SKCanvas canvas, Look look, SKRect box)
    {
        using var outline = Shapes.Rounded(box, 38);
        using var bed = Shapes.Rounded(box.Shrunk(Frame), 38 - Frame);
        // The board lies at half the height, where Place divides the upper row from the lower one.
        using var board = Shapes.Rectangle(Geometry.BoxAround(box.Centre, box.Width - 2 * Frame, 12));
        canvas.DropShadow(outline, look.Skin.Shadow.Opacity(0.45f), drop: 10, blur: 24);
        Surfaces.WoodFrame(canvas, look, box, 38, Frame);
        Surfaces.Felt(canvas, look, bed);
        canvas.DropShadow(board, look.Skin.Shadow.Opacity(0.5f), drop: 8, blur: 10);
        Surfaces.WoodBoard(canvas, look, board);
    }

    /// <summary>Paints the tracks of paws in an empty place.</summary>
    static void PaintVacancy(SKCanvas canvas, Look look, SKRect box)
    {
        var size = Math.Min(box.Width, box.Height) * 0.92f;
        using var place = Shapes.Rounded(Geometry.BoxAround(box.Centre, size, size), 20);
        canvas.Fill(place, look.Skin.Felt.Shade.Opacity(0.25f));
        canvas.EdgeInside(place, look.Skin.Felt.Shade.Opacity(0.5f), y: 4, blur: 8);
        look.Pictures.Show(canvas, "zoo/paws", box.Centre, size * 0.55f, opacity: 0.3f, shadow: 0);
    }

    void Furnish()
    {
        (monthTile, month, currentMonthStars) = AddGoal("MonthTile", left: 0.025f);
        (lifetimeTile, var allTime, lifetimeStars) = AddGoal("NextTile", left: 0.51f);
        allTime.Text = Texts.Say("all_time_upper", "ALL TIME");

        // The four places cover 0.1 to 0.9 of the width, which leaves a tenth at each end for an
        // arrow.
        for (var i = 0; i < Slots; i++)
        {
            vacancies.Add(Place("Vacancy", isUpper: false, 0.1f + i * 0.2f, 0.2f));
            vacancies[i].Add(new Painting(PaintVacancy, state: "vacancy"));
            slots.Add(AddTile($"Tile{i + 1}", isUpper: false, 0.1f + i * 0.2f));
        }

        leftArrowBtn = AddArrow("EarlierAnimals", LineIcon.Back, 0.058f, PREV);
        rightArrowBtn = AddArrow("MoreAnimals", LineIcon.Next, 0.942f, NEXT);
        emptyText = Place("Empty", isUpper: false, 0.05f, 0.9f).Add(new Label(
            Texts.Say("zoo_empty", "Earn a star, and the first animal moves in."), Theme.Skin.OnDark(38)));
    }

    SceneObject Place(string name, bool isUpper, float left, float width) => new(name, Object)
    {
        AnchorMin = new(left, isUpper ? 0.5f : 0.025f),
        AnchorMax = new(left + width, isUpper ? 0.975f : 0.5f),
        SizeDelta = new(-10, -24),
    };

    TZDailyChallengeZooTile AddTile(string name, bool isUpper, float left)
    {
        var tile = Place(name, isUpper, left, 0.2f).Add(new TZDailyChallengeZooTile());
        // Setup makes a tile interactable only if it has an unlocked animal, so Tile is not null
        // in a click.
        tile.Clicked += () =>
        {
            // The old card must go first: hiding it disables the popup's screen button, which the
            // new card then enables for itself.
            HideFunFactPopup();
            funFact = TZDailyChallengeFunFact.ShowFunFact(Object, tile.Tile!);
        };
        return tile;
    }

    (TZDailyChallengeZooTile Tile, Label Name, Label Stars) AddGoal(string name, float left)
    {
        // The tile takes 0.2 of the width, so the stars begin 0.01 to the right of it.
        var beside = Place("Stars", isUpper: true, left + 0.21f, 0.26f);
        var title = new SceneObject("Name", beside) { Y = 32, Size = new(244, 50) };
        var count = new SceneObject("Count", beside) { Position = new(36, -26), Size = new(172, 70) };
        new SceneObject("Star", beside) { Position = new(-94, -24), Size = new(48) }
            .Add(new ChallengeStar { IsLit = true });
        return (AddTile(name, isUpper: true, left),
            title.Add(new Label("", Theme.Skin.OnDark(36) with { Anchor = Side.Left }) { Wraps = false }),
            count.Add(new Label("", TextStyles.Prize(60) with { Anchor = Side.Left }) { Wraps = false }));
    }

    RoundButton AddArrow(string name, LineIcon icon, float x, int step)
    {
        var place = new SceneObject(name, Object) { Anchor = new(x, 0.265f), Size = new(ArrowSize) };
        var arrow = place.Add(new RoundButton { Icon = icon });
        var fade = place.Add(new Group());
        arrow.StateChanged += _ => fade.Alpha = arrow.IsInteractable ? 1 : 0.35f;
        arrow.Clicked += () => UpdateZooTiles(step);
        return arrow;
    }
}
