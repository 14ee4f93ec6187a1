/*
 * Decides whether the lobby's packs button is hidden, locked or open, and opens the packs screen
 * from it. Add ties the lobby button and its padlock to this component, whose overrides supply the
 * rules. On unlocking, a coroutine announces the feature, and a stored setting keeps that from
 * happening again.
 */
using System.Collections;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>The button to the packs, a crate on the lobby's shelf.</summary>
public sealed class UnlockableUICategories : TZUnlockableUIElement
{
    public const string TooltipKey = "cat_home_ulck_tip_shown";

    DynamicToolTip? announcement;

    /// <summary>
    /// The setting is stored the other way round: 0 means that the tooltip may still be shown, 1
    /// that it has had its turn.
    /// </summary>
    public static bool CanShowUnlockedTooltip
    {
        get => Stage.Settings.GetInt(TooltipKey) == 0;
        set => Stage.Settings.SetInt(TooltipKey, value ? 0 : 1);
    }

    protected override int UnlockLevel => Econ.CategoryUnlockLevel;

    /// <summary>
    /// &amp;&amp; binds before ||, so any one of four cases hides the button. With a display level
    /// of 10, a player at 8 sees nothing unless they own packs. Past that, a locked button still
    /// needs CategoryShowButtonLocked.
    /// </summary>
    protected override bool FeatureHidden =>
        Econ.CategoriesButtonDisplayLevel < 0 || !CategoryPacksManager.FeatureAvailable ||
        App.Player.Level < Econ.CategoriesButtonDisplayLevel && !CategoryPacksManager.OwnsPacks ||
        FeatureLocked && !Econ.CategoryShowButtonLocked;

    protected override bool FeatureLocked => !CategoryPacksManager.IsUnlocked;

    static GameEcon Econ => App.GetGameEcon();

    public static void Add(LobbySpot spot)
    {
        var button = spot.Button(CategoryPacksFeature.Picture, () => { }, "categories_title", "Categories");
        spot.Object.Add(new UnlockableUICategories { ButtonToLock = button, LockImage = button.Padlock });
    }

    protected override void UpdateButton() => Get<LobbyButton>()!.Badge =
        !FeatureLocked && CategoryPacksManager.Instance?.HasNewlyDiscoveredPacks == true ? "!" : "";

    protected override void SetNewState(UiLockedState newState)
    {
        if (newState == UiLockedState.Unlocked && CanShowUnlockedTooltip)
            Run(Announce());
    }

    protected override void OnClickUnlocked()
    {
        announcement.Alive()?.DestroyMe();
        AmplitudePluginHelper.LastFeatureAccessPoint = FeatureAccessPoints.categories_lobby_categories_button;
        CategoryPacksMenuUI.ShowMainScreen(fromLevelComplete: false);
    }

    IEnumerator Announce()
    {
        yield return Wait.Seconds(1); // until the shelf has slid in
        yield return Wait.Until(() => Sight.IsQuiet);
        // Cleared only after both waits, so an announcement that is cut short earlier keeps its
        // turn for another time.
        CanShowUnlockedTooltip = false;
        announcement = UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>();
        announcement?.StandsBeside = true; // since the cards are above it
        announcement?.ShowToolTip(
            Object, Texts.Say("new_feature_unlocked_e_upper", "NEW FEATURE UNLOCKED!"), width: 420);
    }
}
