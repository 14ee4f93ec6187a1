/*
 * Writes the text about the level on the screen, in the form that suits the product that runs.
 * HackBehavior chooses one of these classes by the game, with KLVHackBehavior as the choice for
 * games it doesn't list. For the products with words, AppendGameLevelInfo hands a callback to
 * LevelInfo.Append, which finds the level, writes the shared heading and then calls back with the
 * level. OBYHackBehavior extends the KLV text at its end and drops one section, while
 * NBRHackBehavior writes no level text.
 */
using System.Text;
using Glyphora.Client.Features.Nimbrel;

namespace Glyphora.Debug;

/// <summary>The behaviour of Glyphora, and of all products that have none of their own.</summary>
public class KLVHackBehavior : HackBehavior
{
    /// <summary>
    /// The order here is the order of printing. Name is only the label, while Source is the key
    /// looked up in the level's Sources, so a changed Source prints an empty list instead of
    /// failing.
    /// </summary>
    static readonly (string Name, string Source, string Color)[] Rewards =
    [
        ("Initial", "RWDBase", "#32A852"),
        ("Exp 1", "RWDExp1", "#9DA832"),
        ("Exp 2", "RWDExp2", "#9DA832"),
        ("Exp 3", "RWDExp3", "#9DA832"),
        ("Exp 4", "RWDExp4", "#A87932"),
    ];

    public override void AppendGameLevelInfo(StringBuilder text) => LevelInfo.Append(text, level =>
    {
        text.Append($"""
            Answers: <color=#D5CF01>{level.Answers}</color>
            Extra: <color=#77BB66>{level.ExtraWords}</color>


            """);
        foreach (var (name, source, color) in Rewards)
            text.Append($"{name}: <color={color}>{LevelInfo.Source(level, source)}</color>\n");
        text.Append($"\nAv Completion Time: <color=#FFFF00>{level.AvgCompletionTime}</color>\n\n");
        AppendCurve(text);
        text.Append($"""
            is Challenging Level <color=#77BB66>{level.IsChallengingLevel}</color>

            is a Challenge Level <color=#9DA832>{level.IsChallengeLevel}</color>


            """);
    });

    /// <summary>
    /// Stands apart so that a subclass can change or drop this section without repeating the text
    /// around it.
    /// </summary>
    protected virtual void AppendCurve(StringBuilder text) =>
        text.Append($"Level Curve Switch (LCS): <color=#FFFF00>{LevelCurveHelper.GetLCS()}</color>\n\n");
}

public sealed class OBYHackBehavior : KLVHackBehavior
{
    /// <summary>
    /// The controller is checked again because the base method returns normally after writing that
    /// there is none, and hints shouldn't follow that message. If the hint manager is missing, only
    /// the line break is added.
    /// </summary>
    public override void AppendGameLevelInfo(StringBuilder text)
    {
        base.AppendGameLevelInfo(text);
        if (MainController.Instance != null)
            text.Append(HintFeatureManager.Instance?.DebugInfo).Append('\n');
    }

    protected override void AppendCurve(StringBuilder text)
    {
    }
}

/// <summary>The games with a crossword.</summary>
public sealed class PCTHackBehavior : HackBehavior
{
    public override OptionPage GetGameSpecificSROptions() => SROptions_Pellicot.Instance;

    /// <summary>Begins the level anew, but what was found stays found.</summary>
    public override void Hack_RestartLevel() => CUtils.ReloadScene(fade: false);

    /// <summary>
    /// Coords may be null, so an empty text is split in its place. Both answers and coordinates are
    /// split into lists before they are written as JSON.
    /// </summary>
    public override void AppendGameLevelInfo(StringBuilder text) => LevelInfo.Append(text, level => text.Append($"""
        Answers: <color=#D5CF01>{Json.Write(WordText.Split(level.Answers))}</color>
        Coords: <color=#D5CF01>{Json.Write(WordText.Split(level.Coords ?? ""))}</color>
        Grid Size: <color=#D5CF01>{level.GridSize}</color>
        Extra: <color=#77BB66>{level.ExtraWords}</color>
        Available Extra Req: <color=#77FF66>{level.AvailExtraReq}</color>

        Extra Words Needed: {Orange(level.ExtraWordsNeeded)}, Extra Words: {Orange(level.ExtraRequiredWords)}

        CommonW: <color=#32A852>{LevelInfo.Source(level, "common")}</color>
        UncommonW: <color=#9DA832>{LevelInfo.Source(level, "uncommon")}</color>
        RareW: <color=#A87932>{LevelInfo.Source(level, "rare")}</color>

        Av Completion Time: <color=#FFFF00>{level.AvgCompletionTime}</color>
        is Challenging Level <color=#77BB66>{level.IsChallengingLevel}</color>


        """));

    static string Orange(object value) => $"<color=#EB8F34>{value}</color>";
}

/// <summary>The game of matching pictures, which has no board of words.</summary>
public sealed class NBRHackBehavior : HackBehavior
{
    public override OptionPage GetGameSpecificSROptions() => SROptions_Nimbrel.Instance;

    /// <summary>
    /// Replaces the shared steps entirely: the panel stays open, and without a controller nothing
    /// happens.
    /// </summary>
    public override void Hack_CompleteLevelBehavior() => NBRGameplayController.Instance?.QA_HACK_CompleteLevel();

    /// <summary>
    /// The builder is left untouched, so GetGameLevelInfo returns an empty text for this game.
    /// </summary>
    public override void AppendGameLevelInfo(StringBuilder text) =>
        Log.Warning("trying to append game level info but no behavior has been specified for this game");
}

static class LevelInfo
{
    /// <summary>Adds what all products tell about a level, and then what the product adds.</summary>
    public static void Append(StringBuilder text, Action<GameLevel> more)
    {
        // A missing controller leaves a message, but a missing level further down leaves nothing
        // at all. In both cases the callback isn't called, so it can count on a level that isn't
        // null.
        if (MainController.Instance is not { } game)
        {
            text.Append("MainController not present.");
            return;
        }

        // While a category pack is played, the level comes from the pack's current id and not from
        // the controller.
        var packs = LevelContext.Current.PackInPlay;
        var level = packs == null
            ? game.GameLevel
            : PlayingLevel.GetLevel(GameplayMode.CategoryPacks, packs.CurrentPackId);
        if (level == null)
            return;

        // Falls back to the plain form of the level's word both when no pack is in play and when
        // the pack has no current id.
        var name = packs is { CurrentPackId: { } pack } ? packs.GetWordFromPack(pack) : WordText.Plain(level.Word);
        text.Append($"""
            Tracking Name: <b>{name}</b>
            Level Name: <b>{level.LevelName}</b>

            Word: <color=#F2240D>{level.Word}</color>

            """);
        more(level);
    }

    /// <summary>The words that the level was made from, as test devices keep them.</summary>
    public static string Source(GameLevel level, string name) =>
        Json.Write(level.Sources?.GetValueOrDefault(name) ?? []);
}
