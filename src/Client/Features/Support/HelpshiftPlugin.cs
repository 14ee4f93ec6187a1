using System.Security.Cryptography;
using System.Text;

namespace Glyphora.Client.Features.Support;

/// <summary>
/// The customer support. To the game its two windows are screens of the system: the player leaves for them, and comes
/// back. Behind them is nobody, so they say that nothing is sent.
/// </summary>
public sealed class HelpshiftPlugin : MonoSingletonSelfGenerating<HelpshiftPlugin>, ILasting
{
    Func<string>? currencies;

    /// <summary>What the support would sort its letters by.</summary>
    public static List<string> GetTags()
    {
        (string Tag, bool Applies)[] tags =
        [
            ("purchaser", App.Player.TotalPurchased > 0),
            ("watcher", Stage.Settings.GetInt("reward_watcher") >= 1),
            ("unity_crashed", Stage.Settings.GetInt("unity_crashed") >= 1),
        ];
        return [.. from tag in tags where tag.Applies select tag.Tag];
    }

    /// <param name="balances">Says what the player owns.</param>
    public void Init(Func<string> balances) => currencies ??= balances;

    /// <summary>Opens a letter. Before the game has started up it does nothing.</summary>
    public void ShowSupport(string prefillText = "") => Open<SupportLetterPopup>(letter => letter.Begin(prefillText));

    /// <summary>Opens the questions, under the same condition.</summary>
    public void ShowFAQs() => Open<SupportQuestionsPopup>(_ => { });

    /// <summary>Who writes, and on what. Whoever knows the device id is logged in, so only its hash is told.</summary>
    public Dictionary<string, string> GetMetadata() => new()
    {
        ["supportId"] = App.Player.Support,
        ["deviceId"] = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(App.Player.Uuid))),
        ["gameVersion"] = DeviceIdPlugin.GetClientVersion(),
        ["osVersion"] = DeviceProperties.OSVersion,
        ["deviceType"] = DeviceProperties.DeviceModel,
        ["currencies"] = currencies?.Invoke() ?? "",
        ["level"] = $"{App.GetBehavior().MetaGameBehavior.PlayerLevel}",
    };

    void Open<T>(Action<T> setUp) where T : Popup, new()
    {
        if (currencies == null)
            return;

        TrackingComponent.CurrentIntent = AppPauseIntent.HelpShift;
        AboveAll.Show(setUp, pausesGame: true);
    }
}
