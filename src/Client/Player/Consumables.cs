namespace Glyphora.Client;

/// <summary>Credits goods by the name that the server and the store give them.</summary>
public static class Consumables
{
    public static void RewardPlayer(string key, decimal amount, string source)
    {
        if (key == "credits")
            App.Player.AddCredits(amount, source);
    }
}
