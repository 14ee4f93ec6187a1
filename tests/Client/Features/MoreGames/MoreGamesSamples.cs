using Glyphora.Client.Features.MoreGames;

namespace Glyphora.Client.Tests;

sealed class MoreGamesSamples : IPopupSamples
{
    public IEnumerable<Sample> Samples =>
    [
        Sample.Of<TZMoreGamesPopup>() with
        {
            Before = () => InstalledAppsPlugin.PackagesToCheck =
            [
                .. from game in new[] { "Pellicot", "Ushermoor", "Orrinsby", "Thistlewane" }
                let file = game.ToLowerInvariant()
                select new InstalledAppsPlugin.GameApp(game, file, $"{file}.png"),
            ],
        },
    ];
}
