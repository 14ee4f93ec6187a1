using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>The game that is played, as far as the player has to know it.</summary>
public interface IGame
{
    /// <summary>A key that begins with this names one of the product's switches, which is set at every start.</summary>
    const string Switch = "switch:";

    /// <summary>Starts the game on a new stage, as the program does.</summary>
    void Open(Stage stage, Options options, World world);

    /// <summary>
    /// Stores a whole number, a float or a text before the game starts, as the game itself would. "level" and "coins"
    /// make a player who has them.
    /// </summary>
    void Give(string key, object value);

    /// <summary>The game was killed: nothing that belongs to it may run on.</summary>
    void End();

    /// <summary>Switches the game server on or off, for the game that runs and those that follow.</summary>
    void Serve(bool isUp);

    /// <summary>Lays a tuning over those in force, for the game that runs and those that follow.</summary>
    /// <param name="tuning">The name of one of the game's own, or a path.</param>
    void Offer(string tuning);
}
