using Glyphora.Client;
using Glyphora.Engine;

namespace Glyphora.Player;

/// <summary>Glyphora, as the program starts it.</summary>
public sealed class RealGame : IGame
{
    /// <summary>What the game enciphers is given and asked for with this before its key.</summary>
    const string Enciphered = "secret:";

    /// <summary>Nobody listens at this port.</summary>
    const string NoServer = "http://127.0.0.1:9";

    bool isServed = true, isOpen;

    public void Open(Stage stage, Options options)
    {
        isOpen = true;
        Log.Written += new LogFile(Stage.DataFolder).Write;
        Facts.Tell("stored", Stored);
        Facts.Tell("window", () => stage.Scenes.FindAll<VLMWindow>().LastOrDefault()?.Object.Name);
        if (!isServed)
            App.NetworkManager.ServerURL = NoServer;
        Boot.Start(stage, options.Product);
    }

    public void Give(string key, object value)
    {
        if (key.StartsWith(Enciphered))
            CPlayerPrefs.SetString(key[Enciphered.Length..], $"{value}");
        else if (value is int number)
            Stage.Settings.SetInt(key, number);
        else if (value is float fraction)
            Stage.Settings.SetFloat(key, fraction);
        else
            Stage.Settings.SetString(key, $"{value}");
    }

    public void End()
    {
        isOpen = false;
        LocalServer.Stop();
    }

    public void Serve(bool isUp)
    {
        if (isUp == isServed)
            return;

        isServed = isUp;
        if (isOpen && isUp)
            LocalServer.Start();
        else if (isOpen)
            LocalServer.Stop();
    }

    static object? Stored(string key)
    {
        if (key.StartsWith(Enciphered))
            return CPlayerPrefs.GetString(key[Enciphered.Length..]);
        if (!Stage.Settings.HasKey(key))
            return null;

        // A read of another type gives the default.
        if (Stage.Settings.GetInt(key) is var number and not 0)
            return number;
        if (Stage.Settings.GetFloat(key) is var fraction and not 0)
            return fraction;
        return Stage.Settings.GetString(key, "0");
    }
}
