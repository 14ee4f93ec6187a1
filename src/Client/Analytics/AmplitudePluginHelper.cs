namespace Glyphora.Client;

/// <summary>Collects what the analytics are told about the player with every event.</summary>
public static partial class AmplitudePluginHelper
{
    sealed class State
    {
        public FeatureAccessPoints Last;
        public string Log = "";
    }

    /// <summary>The button with which the player opened a feature. Only the next event reports it.</summary>
    public static FeatureAccessPoints LastFeatureAccessPoint
    {
        get => Our.Last;
        set
        {
            Our.Last = value;
            if (CompanyDevices.Instance.CompanyDevice)
                Record($"* {value} *\n{Environment.StackTrace}\n");
        }
    }

    /// <summary>For testers: where each access point was set and which event reported it, the newest first.</summary>
    public static string LastFeatureAccessPointLog => Our.Log;

    static State Our => Stage.One<State>();

    static void Record(string entry)
    {
        const int longest = 20_000;
        var log = entry + Our.Log;
        Our.Log = log[..Math.Min(log.Length, longest)];
    }
}
