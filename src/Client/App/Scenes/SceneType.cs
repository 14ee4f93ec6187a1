/*
 * Tells scenes apart; SceneDictator starts from Bootstrap and makes only its MainScenes active.
 */
namespace Glyphora.Client;

public enum SceneType
{
    Bootstrap,
    Lobby,
    Game,
    Minigame,
    Leagues,
    Special,
    Store,
    Library,
    CategoryPacks,
    GameMode02,
    Pets,
    RaidAttack,
    VozazeFrenzyEvent,
    Tournaments,
    CorrectSpell,
}
