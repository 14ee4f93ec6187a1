/*
 * Connects the cup to the rest of the game: its manager, its scene, its lobby button and the facts
 * told about it. Finished levels pass their apples to the manager, while scene changes drive the
 * lessons. The manager is looked up at each call and may be null, in which case the handlers do
 * nothing and the facts fall back to empty values.
 */
namespace Glyphora.Client.Features.Cup;

/// <summary>
/// The Harvest Cup, a weekly contest. Every finished level lifts the player past rivals, towards a chest.
/// </summary>
public sealed class CupFeature : Feature
{
    /// <summary>Only in products with pets, since some of the prizes are for them.</summary>
    public override bool IsInProduct => Meta.SupportsPets;

    static Tournaments2Manager? Manager => Tournaments2Manager.Instance;

    static Tournament2Data? Cup => Manager?.ActivePrimaryTournamentData;

    protected override void Register()
    {
        AddManager<Tournaments2Manager>();
        AddScene(Meta.GetSceneNameFromSceneType(SceneType.Tournaments), Tournaments2MainScreen.Build);
        Lobby.Add(LobbyEntry.Cup, Tournaments2Button.Build);
        CupStage.AddPictures();

        var flow = GameFlow.Current;
        flow.OnLevelCounted.Add(level => Manager?.OnLevelComplete(level.TotalApplesEarned));
        flow.OnGameSceneBegan.Add(OnGameSceneBegan);
        flow.OnLeavingScene.Add(_ => Tournaments2MainScreen.Instance?.Unload());
        flow.OnLeavingScene.Add(_ => Manager?.Lessons.ReleaseFTUX());
        flow.CallsToLobby.Add(() => Manager?.Lessons.CheckForStartFTUX() == Tournament2FTUXStep.Button);

        Facts.Tell("cup", () => Cup?.EventUid ?? "none");
        Facts.Tell("cup group", () => Cup?.PlayerLevelGroup);
        Facts.Tell("cup score", () => Cup?.PlayerScore);
        Facts.Tell("cup rank", () => Cup?.PlayerRank);
        Facts.Tell("cup lesson", () => $"{Manager?.Lessons.ActivatedFTUX}");
    }

    static void OnGameSceneBegan(MainController level)
    {
        // GetOrAdd keeps a second call for the same view from adding the component twice.
        if (Product.Current.GathersForCup)
            level.GoldenAppleStatView?.Object.GetOrAdd<KLVGameAppleStatView>();
        // A lesson carried over from the lobby goes on first. It is still active then, so the
        // check after it doesn't begin another.
        Manager?.Lessons.OnSceneChanged(SceneType.Game);
        Manager?.Lessons.CheckGameSceneFTUX();
    }
}
