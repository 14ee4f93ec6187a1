using Glyphora.Client.Features.Alphabet;
using Glyphora.Client.Painters;
using SkiaSharp;
using static Glyphora.Client.Features.Pets.KLVPetAbility;

namespace Glyphora.Client.Features.Pets;

/// <summary>
/// Lets the pets explain, one after the other, where in the level they help. Only their "OK" can be tapped.
/// </summary>
public sealed class KLVPetsFtuxPopup : Popup
{
    const float Width = 820, Height = 330, PickHeight = 44, Edge = 30;

    readonly Queue<KLVPet> pendingFtuxes = [];
    SceneObject glass = null!, holder = null!, tooltipPick = null!;
    PetFigure figure = null!;
    Label description = null!;

    static GameMaskOverlay? Overlay => GameMaskOverlay.Instance;

    public override void Build(Ui ui)
    {
        ui.Window.Add(new VLMWindowSetting { BackgroundType = TZWindowBackgroundType.Invisible });
        ui.Window.Add(new WindowTransitionTween { EnterDirection = Direction.None });
        glass = new SceneObject("Glass", ui.Window).CoverScreen();
        glass.Add(new Sheet(default) { IsTouchable = true });

        holder = new("Tip", ui.Window) { Size = new(Width, Height) };
        tooltipPick = new("Pointer", holder) { Size = new(80, PickHeight), Pivot = new(0.5f, 1) };
        tooltipPick.Add(new Painting(PaintPick, margin: 12, state: "pet tip"));
        new SceneObject("Paper", holder).Fill()
            .Add(new Painting((canvas, look, box) =>
                Painters.Card.Paint(canvas, look, box, 10, 42), 64, "pet tip card"));
        figure = PetFigure.Add(holder, height: 270, feet: new(-262, -136));
        description = new SceneObject("Text", holder).Fill(300, 24, 30, 126).Add(new Label("", Theme.Skin.Body));
        new SceneObject("ok_upper", holder) { Position = new(135, -90), Size = new(260, 96) }
            .Add(new PushButton { Text = Texts.Say("ok_upper", "OK"), Tone = Tone.Primary }).Clicked += ShowNext;
    }

    public void SetupFtux(IEnumerable<KLVPet> pets)
    {
        foreach (var pet in pets.Where(KLVPetsManager.OfferedPets.Contains))
            pendingFtuxes.Enqueue(pet);
        if (IsWorking)
            ShowNext();
    }

    /// <summary>
    /// Adds the tip of the pet that brings alphabet tiles. It follows the waiting tips or, if the popup is already
    /// open, replaces them.
    /// </summary>
    public void AddPetAlphabetTileFtux(KLVPet pet)
    {
        if (IsWorking)
            pendingFtuxes.Clear();
        pendingFtuxes.Enqueue(pet);
        if (IsWorking)
            ShowNext();
    }

    protected override void OnStart()
    {
        if (figure.Status == PetStatus.LOCKED) // no pet is shown yet
            ShowNext();
    }

    void ShowNext()
    {
        if (pendingFtuxes.TryDequeue(out var pet))
            ShowFtux(pet);
        else
            Close();
    }

    void ShowFtux(KLVPet pet)
    {
        if (pet.Info.Ability == BONUS_GOLDEN_APPLES_ON_LEVEL_COMPLETE ||
            LocTexts.FtuxDescription(pet.Info.Ability) is not { } text)
        {
            Log.Error($"Error: showing {pet.GetPrettyName()} but it is not setup in the FTUX popup");
            Close();
            return;
        }

        pet.IsFtuxShown = true;
        description.Text = string.Format(text, pet.GetPrettyName());
        figure.Show(pet.Info.Name, PetStatus.ACTIVE);
        figure.Cheer(after: 0.2f);
        var (target, offset) = TargetOf(pet.Info.Ability);
        Place(target, offset);
        holder.Grow(1, 0.25f, Ease.OutBack, from: 0.85f);
        if (Overlay == null)
            return;

        Overlay.CloseOverlay(forceImmediate: true);
        Overlay.SetOptions();
        Overlay.ShowOnly(this, target, glass, holder);
    }

    /// <returns>
    /// The place where the pet helps, and how far above its middle the pointer ends. A negative number means below.
    /// </returns>
    static (SceneObject? Target, float Offset) TargetOf(KLVPetAbility ability) => ability switch
    {
        DECREASE_REGULAR_HINT_COST => (LevelScreen.Instance?.Find(LevelEntry.Hint), 76),
        DECREASE_PICKER_HINT_COST => (LevelScreen.Instance?.Find(LevelEntry.Picker), 76),
        INCREASE_VIDEO_REWARD_COINS => (LevelScreen.Instance?.Find(LevelEntry.Video), 56),
        _ => (Alphabet2Manager.Instance?.CurrentAlphabetTileObject, -56),
    };

    /// <summary>
    /// Keeps the tip on the screen, and its pointer at the target. Without a target, the tip stands in the middle.
    /// </summary>
    void Place(SceneObject? target, float offset)
    {
        tooltipPick.IsOn = target != null;
        if (target == null)
            (target, offset) = (glass, 0);

        const float limit = (Screen.CanvasWidth - Width) / 2 - Edge;
        var side = MathF.Sign(offset);
        tooltipPick.Rotation = side > 0 ? 0 : 180;
        holder.KeepBeside(target, at =>
        {
            holder.Position = new(Math.Clamp(at.X, -limit, limit), at.Y + offset + side * (PickHeight + Height / 2));
            tooltipPick.Position = new(at.X - holder.X, -side * Height / 2);
        });
    }

    static void PaintPick(SKCanvas canvas, Look look, SKRect box)
    {
        using var pick = Shapes.Polygon(box.At(-0.1f, -0.25f), box.At(1.1f, -0.25f), box.At(0.5f, 0.95f));
        canvas.Stroke(pick, look.Skin.Wood.Lip, 8);
        canvas.Fill(pick, look.Skin.Wood.Deep);
    }
}
