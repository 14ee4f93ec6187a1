using System.Security.Cryptography;
using System.Text;

namespace Glyphora.Client.Features.Support;

/// <summary>
/// Opens the two windows of the customer support. For the game, they are like screens of the system: the player leaves
/// the game for them, and comes back. There is nobody behind them, so they say that nothing is sent.
/// </summary>
public sealed class HelpshiftPlugin : MonoSingletonSelfGenerating<HelpshiftPlugin>, ILasting
{
    Func<string>? currencies;

    /// <summary>The tags by which a support would sort its letters.</summary>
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

    /// <param name="balances">Returns a text with all that the player owns.</param>
    public void Init(Func<string> balances) => currencies ??= balances;

    /// <summary>Opens a letter to the support. Before the game has started up, this does nothing.</summary>
    public void ShowSupport(string prefillText = "") => Open<SupportLetterPopup>(letter => letter.Begin(prefillText));

    /// <summary>Opens the questions with their answers. Before the game has started up, this does nothing.</summary>
    public void ShowFAQs() => Open<SupportQuestionsPopup>(_ => { });

    /// <summary>
    /// Who writes, and on which device. Only a hash of the device's id is given, because whoever knows the id could log
    /// in as the player.
    /// </summary>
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
