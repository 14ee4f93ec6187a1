using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>A game in the list, with the player's rank. A tap fetches its bundle if need be, and enters.</summary>
public sealed class MinigameButton : Component
{
    const float PictureSize = 140, TextX = 190, SignSize = 84;

    readonly MiniGame game;
    readonly MinigamesPopup popup;
    readonly Engine.Button button;
    readonly UGUINetworkedButton network;
    readonly Artwork icon;
    readonly SceneObject badge, spinner;

    internal MinigameButton(SceneObject row, MiniGame game, MinigamesPopup popup)
    {
        (this.game, this.popup) = (game, popup);
        row.Add(new Painting((canvas, look, box) => Row.Plate(canvas, look, box, null), margin: 24, state: "game")
        {
            IsTouchable = true,
        });
        icon = Part(row, "Icon", 26, 0, PictureSize, PictureSize).Add(new Artwork { Name = game.Picture });
        Write(row, "Name", TextX, 36, 520, game.Title, Theme.Skin.Heading with { Size = 50 });
        AddRank(row, MinigamePlayerData.Load(game.Id));
        Sign(row, "Go", Tone.Primary, (canvas, at, colour) => LineIcon.Next.Paint(canvas, at, 52, colour));
        badge = Sign(row, "Download", Tone.Info,
            (canvas, at, colour) => LineIcon.Download.Paint(canvas, at, 54, colour));
        spinner = Sign(row, "Spinner", Tone.Info, (_, _, _) => { });
        var wheel = new SceneObject("Wheel", spinner) { Size = new(46) };
        wheel.Add(new Painting(PaintWheel, 6, "wheel"));
        wheel.Add(new CRotate { Speed = -360 });
        (badge.IsOn, spinner.IsOn) = (!IsLoaded, false);

        button = row.Add(new Engine.Button());
        button.Clicked += OnMyButtonClick;
        row.Add<TZButtonSound>();
        row.Add(new MultiGraphicButton
        {
            ScalingTransforms = [row], PressedScale = new(0.98f), ScaleTransitionType = ScaleTransitionType.Animated,
        });
        network = row.Add(new UGUINetworkedButton { BehaveAsNormalButton = true, OnConnectionClick = Download });
    }

    bool IsLoaded => Bundles.Has(game.DlcPack);

    public void ToggleInteractable(bool isInteractable) => button.IsInteractable = isInteractable;

    /// <summary>The pictures may arrive while the list is open.</summary>
    protected override void OnUpdate()
    {
        if (icon.Name == Tent.Picture)
            icon.Name = game.Picture;
    }

    static void AddRank(SceneObject row, MinigamePlayerData progress)
    {
        var rank = MinigameLevelRank.RankIndexToName(progress.RankIndex);
        Part(row, "Bar", TextX, -38, 280, 36)
            .Add(new RankGroove { Color = MinigameLevelRank.ColorOf(rank), Fill = progress.LevelsForNextRank });
        var numeral = MinigamesUtils.RomanNumeralize(progress.GetCheckpointsCompletedInRank);
        var title = MinigameLevelRank.TitleOf(rank).ToUpperInvariant();
        Write(row, "Rank", TextX + 298, -38, 230, $"{title} {numeral}", Theme.Skin.Note);
    }

    static SceneObject Part(SceneObject row, string name, float x, float y, float width, float height) => new(name, row)
    {
        Anchor = new(0, 0.5f), Pivot = new(0, 0.5f), Position = new(x, y), Size = new(width, height),
    };

    static void Write(SceneObject row, string name, float x, float y, float width, string text, TextStyle style) =>
        Part(row, name, x, y, width, 64).Add(new Label(text, style with { Anchor = Side.Left }) { Wraps = false });

    /// <summary>A round sign at the end of the row. All stand in one place, and the last that is on is seen.</summary>
    static SceneObject Sign(SceneObject row, string name, Tone tone, Action<SKCanvas, SKPoint, SKColor> mark)
    {
        var sign = new SceneObject(name, row) { Anchor = new(1, 0.5f), X = -70, Size = new(SignSize) };
        sign.Add(new Painting((canvas, look, box) =>
        {
            var enamel = look.Skin.Enamel(tone);
            using var disc = Shapes.Oval(box);
            canvas.DropShadow(disc, enamel.Lip, drop: 5, blur: 0);
            Surfaces.Enamel(canvas, enamel, disc);
            mark(canvas, box.Centre, enamel.Letters);
        }, 10, name));
        return sign;
    }

    static void PaintWheel(SKCanvas canvas, Look look, SKRect box)
    {
        using var arc = Shapes.Build(path => path.AddArc(box, 0, 270));
        canvas.Stroke(arc, look.Skin.Info.Letters, 8);
    }

    void OnMyButtonClick()
    {
        if (IsLoaded)
            PlayGame();
        else
            network.CheckConnectivity();
    }

    void Download(bool isOnline)
    {
        if (popup.SomeMinigameLoading)
            return;

        if (!isOnline)
        {
            popup.SayOffline();
            return;
        }

        spinner.IsOn = true;
        popup.ToggleLoading(true);
        var (bundles, version) = (App.DLCManager!, App.Configuration.DlcConfig.Version);
        bundles.DownloadResource(DLCManager.GameBundles, Bundles.Framework, version); // if the start has missed it
        bundles.DownloadResource(
            DLCManager.GameBundles, game.DlcPack, version, _ => IfOpen(PlayGame), () => IfOpen(popup.SayOffline));

        void IfOpen(Action then)
        {
            if (Sight.Reaches(popup.Object))
                then();
            else if (!popup.IsDestroyed)
                popup.ToggleLoading(spinner.IsOn = false);
        }
    }

    void PlayGame()
    {
        (badge.IsOn, spinner.IsOn) = (false, false);
        var canEnter = !Bootstrapper.IsLoadingScene && !CUtils.IsLoadingScene;
        popup.ToggleLoading(canEnter);
        if (canEnter)
            Bootstrapper.Instance?.HandlePlayMinigame(game.DeeplinkIndex);
    }
}
