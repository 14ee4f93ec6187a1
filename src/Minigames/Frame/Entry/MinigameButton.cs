/*
 * Builds one booth of the list and takes a tap through to the game. OnMyButtonClick enters at once
 * if the game's bundle is there; otherwise it has the connection checked, which leads to Download
 * and, once the bundle has arrived, to PlayGame. The booths share the popup's loading state, so
 * that while one is downloading or entering, the others refuse taps too. The sign is written once,
 * from the stored progress, whereas the picture is looked up again until it has arrived.
 */
using System.Numerics;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Minigames;

/// <summary>
/// The booth of a game, with the player's medal on its awning. A tap downloads the game's bundle if necessary, and
/// enters.
/// </summary>
public sealed class MinigameButton : Component
{
    const float PictureSize = 168, SignSize = 84, MedalSize = 136;

    readonly MiniGame game;
    readonly MinigamesPopup popup;
    readonly Engine.Button button;
    readonly UGUINetworkedButton network;
    readonly Artwork icon;
    readonly SceneObject badge, spinner, dark;

    internal MinigameButton(SceneObject booth, MiniGame game, EnamelTone cloth, MinigamesPopup popup)
    {
        (this.game, this.popup) = (game, popup);
        booth.Add(new Painting((canvas, look, box) => Booths.Paint(canvas, look, box, cloth), 34, ("booth", cloth))
        {
            IsTouchable = true,
        });
        icon = booth.Pin("Icon", new(0, 6), new(PictureSize)).Add(new Artwork { Name = game.Picture });
        dark = new SceneObject("Dark", booth).Fill();
        dark.Add(new Painting(Booths.PaintDark, state: "dark booth"));
        AddSign(booth);

        badge = Sign(booth, "Download", (canvas, at, colour) => LineIcon.Download.Paint(canvas, at, 54, colour));
        // The disc gets no mark of its own, because the turning wheel is laid on it as a child.
        spinner = Sign(booth, "Spinner", (_, _, _) => { });
        var wheel = new SceneObject("Wheel", spinner) { Size = new(46) };
        wheel.Add(new Painting(PaintWheel, 6, "wheel"));
        wheel.Add(new CRotate { Speed = -360 });
        badge.IsOn = !IsLoaded;
        spinner.IsOn = false;

        button = booth.Add(new Engine.Button());
        button.Clicked += OnMyButtonClick;
        booth.Add<TZButtonSound>();
        booth.Add(new MultiGraphicButton
        {
            ScalingTransforms = [booth], PressedScale = new(0.97f), ScaleTransitionType = ScaleTransitionType.Animated,
        });
        network = booth.Add(new UGUINetworkedButton { BehaveAsNormalButton = true, OnConnectionClick = Download });
    }

    bool IsLoaded => Bundles.Has(game.DlcPack);

    public void ToggleInteractable(bool isInteractable) => button.IsInteractable = isInteractable;

    /// <summary>
    /// Starts from full darkness on each call, since an earlier run leaves the alpha at 0 and the
    /// cover switched off. The popup staggers the calls: its fourth booth waits 0.25 + 3 * 0.11 =
    /// 0.58 seconds and then fades for 0.35.
    /// </summary>
    public void LightUp(float after, float seconds)
    {
        dark.IsOn = true;
        dark.GetOrAdd<Group>().Alpha = 1;
        dark.Sequence().Wait(after).Append(dark.Fade(0, seconds, Ease.OutQuad)).Call(() => dark.IsOn = false);
    }

    /// <summary>Shows the game's picture as soon as it has arrived, which may be while the list is open.</summary>
    protected override void OnUpdate()
    {
        // Comparing with the tent first ends the lookups in the bundle once the real picture is
        // shown.
        if (icon.Name == Tent.Picture)
            icon.Name = game.Picture;
    }

    /// <summary>
    /// Writes the game's name on the counter. A player who has played it also reads there how far they have come.
    /// </summary>
    void AddSign(SceneObject booth)
    {
        var isKnown = Stage.Settings.HasKey(game.Id);
        Write("Name", 0, isKnown ? 88 : 68, 420, game.Title, isKnown ? 42 : 48);
        if (!isKnown)
            return;

        var progress = MinigamePlayerData.Load(game.Id);
        // An index that no known rank has also gives None, and so the sign of a player without a
        // medal.
        var rank = MinigameLevelRank.RankIndexToName(progress.RankIndex);
        if (rank == MinigameLevelRank.RankNames.None)
        {
            // The way to the first medal, which waits at its end.
            var next = MinigameLevelRank.RankNames.Gold;
            AddBar(-34, 300, next);
            if (MinigameRankSpriteDisplay.Of(next) is { } prize)
                booth.Pin("Next", new(148, 44 - Booths.Height / 2), new(60)).Draw(prize);
            return;
        }

        AddBar(-104, 190, rank);
        // A checkpoint level of 25 covers 5, 15 and 25, which gives "III" and a bar filled to 3/7.
        // With none done, the numeral is still "I", because RomanNumeralize clamps to 1.
        var numeral = MinigamesUtils.RomanNumeralize(progress.GetCheckpointsCompletedInRank);
        Write("Rank", 106, 38, 210, $"{MinigameLevelRank.TitleOf(rank).ToUpperInvariant()} {numeral}", 32);
        if (MinigameRankSpriteDisplay.Of(rank) is { } medal)
            booth.Pin("Medal", new(-Booths.Width / 2 + 62, Booths.Height / 2 - 82), new(MedalSize)).Draw(medal);

        void AddBar(float x, float width, MinigameLevelRank.RankNames of) =>
            booth.Pin("Bar", new(x, 38 - Booths.Height / 2), new(width, 28))
                .Add(new RankGroove { Color = MinigameLevelRank.ColorOf(of), Fill = progress.LevelsForNextRank });

        // Heights on the counter are given from the booth's lower edge; subtracting half the
        // booth's height turns them into offsets from its centre.
        void Write(string name, float x, float y, float width, string text, float size) =>
            booth.Pin(name, new(x, y - Booths.Height / 2), new(width, 56)).Caption(Theme.Skin.OnDark(size), text);
    }

    static SceneObject Sign(SceneObject booth, string name, Action<SKCanvas, SKPoint, SKColor> mark)
    {
        var sign = new SceneObject(name, booth)
        {
            Anchor = Vector2.One, Position = new(-34, -84), Size = new(SignSize),
        };
        sign.Add(new Painting((canvas, look, box) =>
        {
            var enamel = look.Skin.Info;
            using var disc = Shapes.Oval(box);
            canvas.DropShadow(disc, enamel.Lip, drop: 5, blur: 0);
            Surfaces.Enamel(canvas, enamel, disc);
            canvas.Stroke(disc, look.Skin.Quiet.Light, 4);
            mark(canvas, box.Centre, enamel.Letters);
        }, 10, name));
        return sign;
    }

    static void PaintWheel(SKCanvas canvas, Look look, SKRect box)
    {
        // The arc leaves a quarter of the circle open, without which the turning couldn't be seen.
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

    /// <summary>
    /// Receives the result of the connection check. Another booth may have begun loading in the
    /// meantime, so the shared state is tested again before anything else.
    /// </summary>
    void Download(bool isOnline)
    {
        if (popup.SomeMinigameLoading)
            return;

        if (!isOnline)
        {
            popup.SayOffline();
            return;
        }

        // Spinner and lock are set before the requests, so that a callback, however early, has the
        // last word on both.
        spinner.IsOn = true;
        popup.ToggleLoading(true);
        var bundles = App.DLCManager!;
        var version = App.Configuration.DlcConfig.Version;
        // No callback is passed here: entering waits for the game's own bundle only, and a missing
        // icon is covered by the tent.
        bundles.DownloadResource(DLCManager.GameBundles, Bundles.Framework, version); // if it is still missing
        bundles.DownloadResource(
            DLCManager.GameBundles, game.DlcPack, version, _ => IfOpen(PlayGame), () => IfOpen(popup.SayOffline));

        // The player may have left the list during the download. Then the game isn't entered and
        // no message appears; if the popup still exists, the spinner stops and the booths can be
        // tapped again.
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
        badge.IsOn = false;
        spinner.IsOn = false;
        // While another scene is loading, the game isn't entered, and passing false unlocks the
        // booths for a new try. Otherwise they stay locked while the scene changes.
        var canEnter = !Bootstrapper.IsLoadingScene && !CUtils.IsLoadingScene;
        popup.ToggleLoading(canEnter);
        if (canEnter)
            Bootstrapper.Instance?.HandlePlayMinigame(game.DeeplinkIndex);
    }
}
