using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.Clubs;

/// <summary>One face or portrait in the grid of pictures. The one that the player uses has a mark.</summary>
public sealed class EditProfileAvatarSelectionItem : Component
{
    SceneObject selectedAvatarIdentifier = null!;

    public event Action<EditProfileAvatarSelectionItem>? OnAvatarSelection;

    /// <summary>The face's number; -1 for a portrait.</summary>
    public int AvatarId { get; private init; } = -1;

    /// <summary>A portrait's id; empty for a face.</summary>
    public string AvatarIDString { get; private init; } = "";

    /// <summary>
    /// The faces that the player may choose. The last one is the prize for the milestones, where there are any.
    /// </summary>
    public static IEnumerable<int> Offered =>
        Enumerable.Range(0, Faces.AvatarSpritesCount - (Faces.IsLastWon() ? 0 : 1));

    static AvatarConfig Faces => LeaguesUIManager.MemberAvatarHandler;

    public static EditProfileAvatarSelectionItem Setup(SceneObject grid, int avatarId) =>
        new EditProfileAvatarSelectionItem { AvatarId = avatarId }
            .AddTo(new($"Avatar_{avatarId}", grid), Faces.GetAvatarSpriteByID(avatarId));

    public static EditProfileAvatarSelectionItem Setup(SceneObject grid, string portraitId) =>
        new EditProfileAvatarSelectionItem { AvatarIDString = portraitId }
            .AddTo(new($"Avatar_{portraitId}", grid), Faces.GetPortraitSpriteByName(portraitId) ?? "");

    public void OnAvatarClicked() => OnAvatarSelection?.Invoke(this);

    public void Refresh(int wornAvatar, string wornPortrait) => selectedAvatarIdentifier.IsOn =
        wornPortrait == "" ? AvatarIDString == "" && AvatarId == wornAvatar : AvatarIDString == wornPortrait;

    static void PaintMark(SKCanvas canvas, Look look, SKRect box)
    {
        var tone = look.Skin.Primary;
        using var ring = Shapes.Oval(box);
        using var stud = Shapes.Circle(box.At(0.86f, 0.86f), 26);
        canvas.Stroke(ring, Gradient.Down(box, tone.Light, tone.Deep), 10);
        Surfaces.Enamel(canvas, tone, stud);
        canvas.Stroke(stud, Palette.White, 4);
        LineIcon.Check.Paint(canvas, stud.Bounds.Centre, 36, tone.Letters);
    }

    EditProfileAvatarSelectionItem AddTo(SceneObject cell, string picture)
    {
        cell.Draw(picture);
        cell.Pressable(OnAvatarClicked);
        selectedAvatarIdentifier = new SceneObject("Worn", cell, active: false).Fill();
        selectedAvatarIdentifier.Add(new Painting(PaintMark, margin: 16, state: "worn"));
        return cell.Add(this);
    }
}
