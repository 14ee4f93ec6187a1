namespace Glyphora.Minigames;

/// <summary>When the lobby has its tent.</summary>
public static class MinigameMainMenuButton
{
    public static bool IsShown => Bootstrapper.DeeplinkedWhichMinigame >= 0 ||
        MinigamesConfig.Current.Enabled.Any(game => App.Player.Level >= game.UnlockLevel);
}

/// <summary>The games that the player may play, under the fair's awning. One is entered at a time.</summary>
public sealed class MinigamesPopup : Popup
{
    const float HeadHeight = 230, RowHeight = 176, RowGap = 18;
    const int MostRowsInView = 5;

    readonly List<MinigameButton> myButtons = [];

    public bool SomeMinigameLoading { get; private set; }

    /// <summary>One that has a checkpoint stays, even if its level is raised later.</summary>
    public static IEnumerable<MiniGame> Listed => MinigamesConfig.Current.Enabled.Where(game =>
        !game.Id.Contains("framework", StringComparison.OrdinalIgnoreCase) &&
        (App.Player.Level >= game.UnlockLevel || game.DeeplinkIndex == Bootstrapper.DeeplinkedWhichMinigame ||
            Stage.Settings.HasKey(game.Id)));

    public override void Build(Ui ui)
    {
        List<MiniGame> games = [.. Listed];
        var rows = Math.Min(games.Count, MostRowsInView + 0.5f); // half a row says that there is more
        ui.Card(width: 980, content: card => card
            .Title(out _, "fair_upper", "THE FAIR", Tone.Alert)
            .Close(out _, Close)
            .Own("Tents", new(0, HeadHeight), place => place.Add(new Painting(Fairground.PaintView, 10, "tents")))
            .Scroll(out _, height: rows * (RowHeight + RowGap) + RowGap, content: list =>
            {
                list.Layout.Spacing = RowGap;
                foreach (var game in games)
                {
                    var row = list.Put(game.Id, 0, RowHeight);
                    myButtons.Add(row.Add(new MinigameButton(row, game, this)));
                }
            }));
    }

    public void ToggleLoading(bool isLoading)
    {
        SomeMinigameLoading = isLoading;
        myButtons.ForEach(button => button.ToggleInteractable(!isLoading));
    }

    /// <summary>A game can't be had now. The list comes back after the message.</summary>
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
}
