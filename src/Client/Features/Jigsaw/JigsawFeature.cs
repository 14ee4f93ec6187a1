using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Jigsaw;

/// <summary>
/// Pieces of a jigsaw lie on words of the board. Within a week, the player can collect a whole picture.
/// </summary>
public sealed class JigsawFeature : Feature
{
    /// <summary>Only in products that tell whether a normal level is played, since pieces only come in those.</summary>
    public override bool IsInProduct =>
        Meta.SupportsEvents && App.GetBehavior().GameplayBehavior is KLVGameplayBehavior;

    static JigsawProgress? Progress => JigsawManager.Instance?.CurrentJigsawProgress;

    protected override void Register()
    {
        AddManager<JigsawManager>();
        LevelScreen.Add<JigsawUIController>();
        Pictures.Add(JigsawManager.Icon, JigsawPuzzlePieceCell.PaintIcon);
        AutoPopups.Add(PopupStep.Jigsaw, () => JigsawManager.Instance?.TryStartInLobby() == true);

        Facts.Tell("jigsaw", () => JigsawManager.Instance?.Stand ?? "none");
        Facts.Tell("jigsaw-collected", () => Progress?.CollectedPiecesCount ?? 0);
        Facts.Tell("jigsaw-revealed", () => Progress?.RevealedPiecesCount ?? 0);
        Facts.Tell("jigsaw-words", () => JigsawUIController.Instance?.Words.ToList() ?? []);
    }
}
