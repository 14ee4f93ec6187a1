namespace Glyphora.Client.Features.Nimbrel;

/// <summary>A level: the board, its clock and its tools.</summary>
static class NBRGameScene
{
    public static void Build(Scene scene)
    {
        NBRCollectionBackground.Add(new("Landscape"));
        var game = new SceneObject("Game").Fill();
        game.Add<BackButtonSceneController>();
        CurrencyStatView.AddOnTop(game, Currency.Coins);

        var popups = new SceneObject("Popups");
        popups.Add<TZWindowManager>();
        popups.Add<AwardController>();
        new SceneObject("Flyouts").Add<TZFlyoutManager>();
    }
}
