using System.Collections;
using Glyphora.Client.Features.GoldenMultiplier;
using Glyphora.Client.Features.Pets;
using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client;

/// <summary>Lists the bonuses that brought extra golden apples, on the window after a level.</summary>
public sealed class LevelCompleteGoldenApplesUI : Component
{
    const float LineWidth = 620, LineHeight = 84, ReadingSeconds = 8;

    /// <summary>When the multiplier's line comes, in seconds. What it has brought is in the balance by then.</summary>
    const float MultiplierComes = 2;

    readonly Flow lines;

    LevelCompleteGoldenApplesUI(Flow lines) => this.lines = lines;

    static string CurrencyWord => App.Game switch
    {
        GameNames.Pellicot => Texts.Say("acorns_cap_first", "Acorns"),
        GameNames.Ushermoor or GameNames.Orrinsby => Texts.Say("radiance_cap_first", "Radiance"),
        _ => Texts.Say("golden_apples_cap_first", "Vududo Vireru"),
    };

    public static LevelCompleteGoldenApplesUI Add(Flow column) =>
        column.Place.Add(new LevelCompleteGoldenApplesUI(column));

    public void Setup()
    {
        Object.IsOn = false; // until the first line is added, so that an empty list takes no room
        if (GoldenMultiplierManager.Available is { } multiplier)
            SetupGoldenMultiplierUI(multiplier);
        else
        {
            SetupDifficultySettingUI();
            SetupPetsUI();
        }
    }

    /// <summary>The explanation of a line. The show after the level goes on when it has been read.</summary>
    public Routine? Lesson { get; private set; }

    /// <summary>
    /// Adds a line for the pet that brings apples, while it is active. The first time, the line is explained.
    /// </summary>
    public void SetupPetsUI()
    {
        const KLVPetAbility ability = KLVPetAbility.BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE;
        if (KLVPetsManager.GetPetByAbility(ability) is not { } pet || !pet.IsActive())
            return;

        var name = pet.GetPrettyName();
        var line = AddLine("Pet", pet.Info.FaceIcon, $"{name}{Texts.Colon}{pet.CachedValueModifier}");
        if (pet.IsTipDue())
            Lesson = Stage.Routines.Run(Explain(pet, line));
    }

    static void OnClick_DifficultySettingButton() =>
        TZFlyoutManager.Instance?.ShowUGUIMonolith<TZDifficultySettingPopup>();

    void SetupGoldenMultiplierUI(GoldenMultiplierManager multiplier)
    {
        if (multiplier.AddedToLevel <= 0)
            return;

        var name = Texts.Say("golden_multiplier", "Golden Multiplier");
        AddLine("Multiplier", "apple", $"{name}{Texts.Colon}+{multiplier.AddedToLevel}")
            .Grow(1, 0.3f, Ease.OutBack, from: 0).After(MultiplierComes);
    }

    void SetupDifficultySettingUI()
    {
        if (DifficultySettingManagerGameplay.Instance is not { ShouldShowGoldenApplesBonus: true } difficulty)
            return;

        var line = AddLine("Challenge", "fire",
            string.Format(Texts.Say("challenge_bonus", "Challenge bonus: {0}"), difficulty.GoldenApplesAward));
        new SceneObject("Difficulty", line) { Anchor = new(1, 0.5f), Position = new(-42, 3), Size = new(76) }
            .Add(new RoundButton { Icon = LineIcon.Gear }).Clicked += OnClick_DifficultySettingButton;
    }

    SceneObject AddLine(string name, string picture, string text)
    {
        Object.IsOn = true;
        var line = lines.Put(name, LineWidth, LineHeight);
        line.Add(new Painting((canvas, look, box) =>
        {
            using var place = Shapes.Pill(box);
            Surfaces.Inset(canvas, look, place);
            look.Pictures.Show(canvas, picture, new(box.Left + 50, box.MidY - 2), 68);
        }, margin: 8, state: ("bonus", picture)));
        new SceneObject("Text", line).Fill(left: 96, right: 96)
            .Add(new Label(text, Theme.Skin.Body) { Wraps = false, HasTags = false });
        return line;
    }

    /// <summary>
    /// Darkens everything except the pet's line and explains it, until the player closes the explanation or has had the
    /// time to read it.
    /// </summary>
    static IEnumerator Explain(KLVPet pet, SceneObject line)
    {
        yield return Wait.Until(() => line.IsActive || line.IsDestroyed);
        yield return Wait.EndOfFrame;
        if (line.IsDestroyed || GameMaskOverlay.Instance is not { } overlay ||
            UGUIDynamicPlacementManager.Instance?.PlaceGameObject<DynamicToolTip>() is not { } tip)
            yield break;

        overlay.CloseOverlay(forceImmediate: true);
        overlay.SetOptions(SKColors.Black.Opacity(0.45f), fadeInDuration: 0.25f, fadeOutDuration: 0.15f);
        var beside = new SceneObject("Beside", overlay.ObjectContainer) { SiblingIndex = 0 }.CoverScreen();
        beside.Add(new Sheet(default) { IsTouchable = true });
        beside.Add(new TapBeside(() => tip.GotItButton));
        var text = string.Format(LocTexts.FtuxDescription(pet.Info.Ability)!, pet.GetPrettyName(), CurrencyWord);
        tip.ShowToolTip(line, text, showGotItButton: true, gotItCallback: () =>
        {
            beside.Destroy();
            overlay.CloseOverlay(tip.Dismiss);
        });
        overlay.ShowOnly(tip, line);
        pet.IsFtuxShown = true;
        tip.Object.Sequence().Wait(ReadingSeconds).Call(tip.Dismiss);
        yield return Wait.Until(() => tip.IsDestroyed);
    }
}
