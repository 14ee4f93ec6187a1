/*
 * Runs the pack's part of the window after a level. OnStart starts Show, which builds a
 * CategoryPackProgressMeter from the manager's counts and waits for its animation. Unless the pack
 * was just finished, it ends there. Otherwise the window's content and the meter fade out,
 * ShowPackCompleteMessage takes their place, and the window is asked to invite again.
 */
using System.Collections;
using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>
/// Shows on the window after a pack's level how far the player is in the pack, or that the pack is finished.
/// </summary>
public sealed class CategoryPackCompleteDisplay : Component
{
    public const float Height = 180;

    const float FadeSeconds = 0.5f;

    protected override void OnStart()
    {
        // Without a manager or a current pack, nothing is built.
        if (CategoryPacksManager.Instance is { CurrentCategoryPackInfo: { } pack } packs)
            Run(Show(packs, pack));
    }

    IEnumerator Show(CategoryPacksManager packs, CategoryPackInfo pack)
    {
        var meter = new CategoryPackProgressMeter(
            Object, pack, packs.GetPackProgress(pack.PackId), packs.GetPackSize(pack.PackId));
        yield return meter.ShowLevelCompleteAnimation(startDelay: 0.1f, packs.IsChapterCompleted);
        if (!packs.IsPackNewlyCompleted)
            yield break;

        yield return Wait.Seconds(3.5);
        var window = Object.FindAbove<LevelCompletePopup>()?.LevelClearPopup;
        window?.HideBelow(Object, FadeSeconds);
        // Hide only starts the fade and returns, so the wait below covers it and the window's
        // fade, which last equally long.
        meter.Hide(FadeSeconds);
        yield return Wait.Seconds(FadeSeconds);
        yield return ShowPackCompleteMessage(pack);
        window?.InviteAgain();
    }

    IEnumerator ShowPackCompleteMessage(CategoryPackInfo pack)
    {
        var icon = new SceneObject("Icon", Object) { X = -290, Size = new(Height) };
        icon.Add(new Artwork { Name = pack.Picture });
        yield return WaxSeal.Stamp(icon);

        var words = string.Format(Texts.Say("pack_finished", "You have found every word of {0}!"), pack.FullTitle);
        var blurb = new SceneObject("Blurb", Object) { X = 100, Size = new(560, Height) };
        blurb.Add(new Label(words, Theme.Skin.Body));
        yield return blurb.Fade(1, 0.15f, from: 0);
    }
}
