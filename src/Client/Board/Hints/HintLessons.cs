/*
 * Picks at most one hint lesson whenever the automatic popups call ShowHintTutorial. The regular
 * hint comes first, then the wand, then the picker. A lesson is either a demo popup, opened by
 * Demonstrate, or a small window about certain buttons of the level screen, opened by Point. The
 * result tells the caller whether a lesson comes.
 */
using Glyphora.Client.Features.Pets;

namespace Glyphora.Client;

/// <summary>Which hint the player is taught now, and how.</summary>
public static class HintLessons
{
    static MetaGameBehavior Meta => App.GetBehavior().MetaGameBehavior;

    static GameplayBehavior Product => App.GetBehavior().GameplayBehavior;

    static bool IsWandDue => Product.SupportsMegaHint && HasReached(App.GetGameEcon().HintMEGATutorialLevel) &&
        !Prefs.HasUsedHintMega && !Prefs.SeenMegaHintFTUX;

    /// <summary>
    /// A picker that comes with a pet is due at once; otherwise both the tutorial level and the
    /// unlock level must be reached.
    /// </summary>
    static bool IsPickerDue => Product.SupportsPickerHint && App.GetGameEcon().HintPickerEnabled &&
        !Prefs.HasUsedHintPicker && (TZHintPickerButton.ComesWithPet ||
            HasReached(Meta.PickerHintTutorialLevel) && HasReached(Meta.PickerHintUnlockLevel));

    /// <returns>Whether a lesson comes.</returns>
    public static bool ShowHintTutorial()
    {
        if (!Meta.InNormalGameMode || Product.IsPickerHintActivated)
            return false;

        // From here the regular hint's answer is final: if its demo doesn't open, neither the wand
        // nor the picker is tried in this call.
        if (Product.SupportsHintPopup && TZHintButtonDemoPopup.CheckAvailable())
            return TeachHint();
        return IsWandDue ? TeachWand() : IsPickerDue && TeachPicker();
    }

    static bool HasReached(int level) => GameEcon.IsEnabledAndLevelMet(Meta.PlayerLevel, level);

    static bool TeachHint() => Meta.ShowV2HintTutorial
        ? Point(
            Texts.Say("interaction_ftux_shufflehint", "If you get stuck, try tapping the shuffle or hint button"),
            LevelEntry.Hint, LevelEntry.Shuffle)
        : Demonstrate<TZHintButtonDemoPopup>() != null;

    static bool TeachWand()
    {
        var demo = Demonstrate<TZHintMegaDemoPopup>();
        // The lesson counts as seen only when the demo closes, so one that didn't open stays due.
        demo?.ActionOnClose += () => Prefs.SeenMegaHintFTUX = true;
        return demo != null;
    }

    /// <summary>
    /// The version that points needs exactly the tutorial level. The demo has no such limit, but
    /// doesn't come while ShowV2HintTutorial is on.
    /// </summary>
    static bool TeachPicker() => Meta.ShowV2PickerHintTutorial
        ? Meta.PlayerLevel == Meta.PickerHintTutorialLevel &&
            Point(Texts.Say("interaction_ftux_pick", "PICK lets you choose which letter to reveal!"), LevelEntry.Picker)
        : !Meta.ShowV2HintTutorial && Demonstrate<TZHintPickerDemoPopup>() != null;

    /// <summary>Shows a lesson. The pets' tips wait until it is closed.</summary>
    static VLMWindow? Demonstrate<T>() where T : Popup, new()
    {
        var demo = TZWindowManager.Instance?.ShowUGUIMonolith<T>().Get<VLMWindow>();
        demo?.ActionOnClose += () =>
        {
            if (!demo.IsDestroyed)
                KLVPetsManager.Instance?.CheckFTUX();
        };
        return demo;
    }

    /// <summary>
    /// If such a window is queued already, no second one is added, and the answer is still true.
    /// Tools that the level screen lacks are left out.
    /// </summary>
    static bool Point(string description, params LevelEntry[] tools)
    {
        if (TZWindowManager.Instance?.IsWindowInQueue<FTUXFeatureWindow>() == null)
        {
            Meta.ShowUGUIMonolith<FTUXFeatureWindow>()?.Setup(
                description, Texts.Say("gotit_upper", "GOT IT"),
                [.. tools.Select(tool => LevelScreen.Instance?.Find(tool)).OfType<SceneObject>()]);
        }

        return true;
    }
}
