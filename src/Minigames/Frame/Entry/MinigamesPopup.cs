using System.Numerics;
using Glyphora.Client.Painters;

namespace Glyphora.Minigames;

/// <summary>Decides whether the lobby shows the tent of the fair.</summary>
public static class MinigameMainMenuButton
{
    public static bool IsShown => Bootstrapper.DeeplinkedWhichMinigame >= 0 ||
        MinigamesConfig.Current.Enabled.Any(game => App.Player.Level >= game.UnlockLevel);
}

/// <summary>
/// The fairground at dusk. Each game that the player may play has a booth on its meadows. Only one can be entered at a
/// time.
/// </summary>
public sealed class MinigamesPopup : Popup
{
    const int Columns = 2;

    /// <summary>
    /// The distance from one row of booths to the next, and how much lower the right booth of a row stands.
    /// </summary>
    const float RowHeight = 500, Stagger = 34;

    /// <summary>How far a meadow begins below the tops of its booths.</summary>
    const float CrestDepth = 190;

    /// <summary>How far the list is scrolled when the meadows cover the big wheel.</summary>
    const float BehindMeadows = 860;

    const float FootHeight = 70, LampSeconds = 0.35f, BetweenLamps = 0.11f;

    readonly List<MinigameButton> myButtons = [];

    public bool SomeMinigameLoading { get; private set; }

    /// <summary>
    /// The games that have a booth. One that the player has begun stays, even if its unlock level is raised later.
    /// </summary>
    public static IEnumerable<MiniGame> Listed => MinigamesConfig.Current.Enabled.Where(game =>
        !game.Id.Contains("framework", StringComparison.OrdinalIgnoreCase) &&
        (App.Player.Level >= game.UnlockLevel || game.DeeplinkIndex == Bootstrapper.DeeplinkedWhichMinigame ||
            Stage.Settings.HasKey(game.Id)));

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Exclusive });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });

        var fair = new SceneObject("Tents", ui.Window).CoverScreen();
        var season = Landscape.SceneryOf(App.Player.Level).Season;
        var land = new SceneObject("Land", fair).CoverScreen();
        land.Add(new Painting(
            (canvas, _, box) => EveningFair.Land(canvas, box, season), state: ("fair's land", season)));
        land.Add(new Opaque());
        var wheel = new SceneObject("Big wheel", fair) { Anchor = new(0.5f, 1) };
        wheel.Add(new BigWheel(wheel));

        var list = new SceneObject("List", fair).CoverScreen();
        list.Add(new Sheet(default) { IsTouchable = true });
        var view = list.Add(new ScrollView());
        AddRows(view.Content, season);
        view.Scrolled += () => wheel.IsOn = view.Offset < BehindMeadows;
        list.Add(new Shaped(shape =>
        {
            wheel.Y = -shape.Pick(340, 455, 590);
            wheel.Scale = new(shape.Pick(0.7f, 0.96f, 1.2f));
        }));
        AddHead(ui.Window);
    }

    public void ToggleLoading(bool isLoading)
    {
        SomeMinigameLoading = isLoading;
        myButtons.ForEach(button => button.ToggleInteractable(!isLoading));
    }

    /// <summary>Tells the player that a game can't be downloaded now. The list comes back after the message.</summary>
    public void SayOffline()
    {
        Close();
        TZWindowManager.Instance?.ShowUGUIMonolith<TZMessagePopup>(showNext: true).SetupInternetRequired(
        [
            () =>
            {
                TZWindowManager.Instance?.ShowUGUIMonolith<MinigamesPopup>(showNext: true);
                return true;
            },
        ]);
    }

    /// <summary>Lights the lamps of one booth after the other.</summary>
    protected override void OnEnable()
    {
        foreach (var (i, button) in myButtons.Index())
            button.LightUp(after: 0.25f + i * BetweenLamps, LampSeconds);
    }

    void AddRows(SceneObject content, Season season)
    {
        List<MiniGame> games = [.. Listed];
        var rows = (games.Count + Columns - 1) / Columns;
        var places = new List<SceneObject>();
        for (var row = 0; row < rows; row++)
        {
            var number = row % 4;
            var isLast = row == rows - 1;
            var meadow = new SceneObject("Meadow", content) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
            meadow.Add(new Painting(
                (canvas, _, box) => EveningFair.Meadow(
                    canvas, box, season, number, lampsY: RowHeight - CrestDepth - 34, isLast),
                state: ("meadow", season, number, isLast)));
            meadow.Add(new Shaped(shape => meadow.Size =
                new(Stage.Screen.View.X, isLast ? shape.Height : RowHeight + 60)));

            var place = new SceneObject("Row", content) { Anchor = new(0.5f, 1), Size = default };
            places.Add(place);
            var inRow = games.Skip(row * Columns).Take(Columns).ToList();
            foreach (var (column, game) in inRow.Index())
            {
                var booth = new SceneObject(game.Id, place)
                {
                    Size = new(Booths.Width, Booths.Height),
                    Position = inRow.Count < Columns
                        ? new Vector2(0, -Booths.Height / 2)
                        : new((column - 0.5f) * 520, -Booths.Height / 2 - column * Stagger),
                };
                var cloth = Sweets.All[(row * Columns + column) % Sweets.All.Count];
                myButtons.Add(booth.Add(new MinigameButton(booth, game, cloth, this)));
            }
        }

        content.Add(new Shaped(shape =>
        {
            var top = shape.Pick(500, 720, 930);
            foreach (var (row, place) in places.Index())
            {
                place.Y = -top - row * RowHeight;
                content.Children[2 * row].Y = place.Y - CrestDepth;
            }

            content.Height = top + rows * RowHeight + FootHeight;
        }));
    }

    void AddHead(SceneObject window)
    {
        var pennants = new SceneObject("Pennants", window) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1) };
        pennants.Add(new Shaped(_ => pennants.Size = new(Stage.Screen.View.X, 200)));
        pennants.Add(new Painting((canvas, _, box) =>
        {
            const float length = 480;
            for (var x = box.MidX - length * MathF.Ceiling(box.Width / 2 / length); x < box.Right; x += length)
                Fairground.Bunting(canvas, new(x, 60), new(x + length, 60), sag: 56, size: 40);
        }, state: "evening's pennants"));

        var title = new SceneObject("Title", window) { Anchor = new(0.5f, 1), Y = -92, Size = new(540, 112) };
        title.Add(new Client.Ribbon { Text = Texts.Say("fair_upper", "THE FAIR"), Tone = Tone.Alert });
        var corner = new SceneObject("Close", window) { Anchor = Vector2.One, Position = new(-76, -92), Size = new(96) }
            .KeepInCorner();
        corner.Add(new Client.CloseButton { IsSilent = true }).Clicked += Close;
    }
}
