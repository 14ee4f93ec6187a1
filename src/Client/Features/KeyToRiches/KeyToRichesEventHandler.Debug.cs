/*
 * Gives testers handles on the running event: they can set the key count and the level counter,
 * see through closed chests, and have the key's word answered.
 */
using Glyphora.Client.Features.LiveEvents;

namespace Glyphora.Client.Features.KeyToRiches;

// For testers.
public partial class KeyToRichesEventHandler
{
    public const string OnToggleKTRChestContent = nameof(OnToggleKTRChestContent);

    public bool HackShowKeyEveryLevel { get; set; }

    public int HackKeyCount
    {
        get => KeyCount;
        set => KeyCount = value;
    }

    public int HackLevelsCounter
    {
        get => eventProgress.LevelsCounter;
        set => eventProgress.LevelsCounter = value;
    }

    /// <summary>Whether each chest shows its content while it is still closed.</summary>
    public bool ShowChestContent
    {
        get;
        // The backing field is set while the arguments are built, so listeners that read the
        // property during the post already see the new value.
        set => Bus.Post(
            TavroEventsController.Instance, OnToggleKTRChestContent,
            new Dictionary<string, object?> { ["show"] = field = value });
    }

    public string KeyWord => currentKey is { IsOnBoard: true } key ? key.Line.Answer : "";

    public void LevelsCounterPlus10() => HackLevelsCounter += 10;

    /// <summary>
    /// Stops at 0, which IsKeyLevel takes for a key level: 7 becomes 0, not -3.
    /// </summary>
    public void LevelsCounterMinus10() => HackLevelsCounter = Math.Max(HackLevelsCounter - 10, 0);

    public void GrantKeyWord() => WordRegion.Instance?.CheckAnswer(KeyWord);

    public override string GetHackPanelEventData() => Json.Write(eventProgress);
}
