/*
 * Shows one game as a row with icon, name and button. Build creates the parts, Show fills them for
 * a game, and OnUpdate then compares the game's state with the one last shown, so the button
 * follows an installation while the list is open.
 */
using Glyphora.Client.Features.GameOfTheDay;
using static Glyphora.Client.InstalledAppsPlugin;

namespace Glyphora.Client.Features.MoreGames;

/// <summary>One of our games in the list, with a button that installs or opens it.</summary>
sealed class TZMoreGamesItem : ListRow<GameApp>
{
    GameIcon icon = null!;
    Label name = null!;
    PushButton installButton = null!;
    bool isInstalled;

    protected override void Build(Flow row) => row
        .Own("Icon", new(112), place => icon = place.Add(new GameIcon()))
        .Literal(out name)
        .Push(out installButton, Client.Tone.Primary, "", "", null, width: 290, height: 96, textSize: 40);

    protected override void Show(GameApp game)
    {
        icon.Icon = GameIcon.Find(game.AssetName);
        name.Text = game.GameName;
        installButton.Object.Name = game.GameName;
        installButton.AskForNetwork(connected => InstallOrPlay(game, connected));
        // Called directly, because OnUpdate only reacts to a change: a game that isn't installed
        // would match the initial false, and its button would stay without text.
        CheckInstallation();
    }

    protected override void OnUpdate()
    {
        if (Item.IsInstalled != isInstalled)
            CheckInstallation();
    }

    void CheckInstallation()
    {
        isInstalled = Item.IsInstalled;
        installButton.Tone = isInstalled ? Client.Tone.Quiet : Client.Tone.Primary;
        installButton.Text = isInstalled
            ? Texts.Say("installed_upper", "INSTALLED")
            : Texts.Say("install_upper", "INSTALL");
    }

    static void InstallOrPlay(GameApp game, bool connected)
    {
        // An installed game opens without a network too; only installing needs one.
        if (connected || game.IsInstalled)
            OpenApp(game.PackageName, $"utm_source=networkbonus{App.Game}");
        else
            TZMessagePopup.TellOffline();
    }
}
