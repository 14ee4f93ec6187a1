/*
 * Sends presses of the three hint buttons to the board, the picker and the wand. The base methods
 * only log an error, so a product with hints needs TZGameplayBehavior or overrides of its own.
 */
namespace Glyphora.Client;

// What the hint buttons do.
public partial class GameplayBehavior
{
    public virtual void OnClick_UseHint() => ReportMissing("hint");

    public virtual void OnClick_UsePickerHint() => ReportMissing("picker hint");

    /// <summary>Uses the wand in its demonstration, where it is free.</summary>
    public virtual void OnClick_UseMegaHint() => ReportMissing("mega hint");

    static void ReportMissing(string tool) => Log.Error($"No behavior set for onclick Use {tool} in {App.Game}");
}

/// <summary>The behaviour of all our word games, which have the three hints.</summary>
public class TZGameplayBehavior : GameplayBehavior
{
    public override bool SupportsHintTutorials => true;
    public override bool SupportsPickerHint => true;
    public override bool SupportsMegaHint => true;
    public override bool IsPickerHintActivated => HintPickerController.IsPickingHint;

    public override void OnClick_UseHint()
    {
        // Whether the hint is free is read before EndDemo, so that ending the demonstration can't
        // affect the price. The picker below keeps the same order.
        WordRegion.Instance?.HintClick(free: TZHintButtonDemoPopup.IsShowing);
        EndDemo();
    }

    public override void OnClick_UsePickerHint()
    {
        HintPickerController.Instance?.OnHintPickButtonClicked(free: TZHintPickerDemoPopup.IsShowing);
        EndDemo();
    }

    public override void OnClick_UseMegaHint()
    {
        // Free on each call and ends the demonstration without asking DemoPopupEnabled, unlike the
        // other two.
        TZMegaHintController.Instance?.OnMegaHintPressed(freeHint: true);
        WordRegion.Instance?.OnHintDemoDisable();
    }

    void EndDemo()
    {
        if (DemoPopupEnabled)
            WordRegion.Instance?.OnHintDemoDisable();
    }
}
