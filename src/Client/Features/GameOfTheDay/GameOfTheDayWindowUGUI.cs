using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.GameOfTheDay;

/// <summary>Shows another game of ours, with a button that leads to it.</summary>
public sealed class GameOfTheDayWindowUGUI : Popup
{
    GameIcon assetIconTexture = null!;
    Label gameNameLabel = null!;
    string gamePackage = "";

    public override void Build(Ui ui)
    {
        ui.Offer(card => card
            .Title(out _, "gotd_upper", "GAME OF THE DAY")
            .Close(out _, Close)
            .Own("Icon", new(440), place => assetIconTexture = place.Add(new GameIcon()))
            .Literal(out gameNameLabel, style: Theme.Skin.Heading with { Size = 84 })
            .Text(out _, "gotd_text", "Another word game from our orchard.")
            .Primary(out _, "gotd_try_upper", "TRY IT", InstallGameOfTheDay));
    }

    public void Show(string name, SKImage? picture)
    {
        gameNameLabel.Text = name;
        assetIconTexture.Icon = picture;
    }

    protected override void OnStart()
    {
        if (GameOfTheDay.Instance is not { PromoPackageName.Length: > 0 } promotion)
            return;

        GameOfTheDay.JustShown();
        gamePackage = promotion.PromoPackageName;
        Show(promotion.PromoName, null);
        TrackerManager.Instance.Track(Events.TZ_GOTD_Shown, "Game Shown", promotion.PromoName);
        LoadIcon(promotion.PromoIconImageUrl);
    }

    void LoadIcon(string assetName)
    {
        if (GameIcon.Find(assetName) is { } kept)
            Show(gameNameLabel.Text, kept);
        else if (GameIcon.FileOf(assetName) is { } file)
        {
            ImageRequest.Download(InstalledAppsPlugin.IMAGE_SERVER_URL + assetName, file, OnImageLoaded,
                imgError: () => Log.Warning("Game of the day window image load error"));
        }
    }

    void OnImageLoaded(string file, SKImage? picture)
    {
        if (!IsDestroyed)
            Show(gameNameLabel.Text, picture);
    }

    void InstallGameOfTheDay()
    {
        Log.Note("GameOfTheDayWindow : installGameOfTheDay");
        if (gamePackage == "")
            return;

        InstalledAppsPlugin.OpenApp(gamePackage, $"utm_source=gameoftheweek{App.Game}");
        TrackerManager.Instance.Track(Events.TZ_GOTD_Clicked, "Game Shown", gameNameLabel.Text);
        gamePackage = "";
        Close();
    }
}
