namespace Glyphora.Client.Tests;

/// <summary>The player's record, without the rest of the game.</summary>
public abstract class PlayerFixture : GameFixture
{
    protected static Player Me => App.Player;

    protected void LeaveAndComeBack()
    {
        PrefsSerializationManager.SaveNow();
        Restart();
    }
}
