using Glyphora.Client.Painters;
using SkiaSharp;

namespace Glyphora.Client.Features.CategoryPacks;

/// <summary>
/// Shows in a pack's level that it belongs to the pack: the title names the pack, and the level's main word has the
/// pack's colour.
/// </summary>
public static class CategoryPacksGameplayUI
{
    public static void Dress(WordRegion board)
    {
        if (LevelContext.Current.PackInPlay is not { CurrentCategoryPackInfo: { } pack } packs)
            return;

        var done = packs.GetPackProgress(pack.PackId);
        var size = packs.GetPackSize(pack.PackId);
        UpdateLevelName($"{pack.FullTitle} - {done + 1}/{size}");
        board.OnLevelLoadComplete.Add(level => OnLevelLoaded(board, level, CategoryPacksManager.GetColor(pack.Color)));
    }

    static void UpdateLevelName(string name)
    {
        var controller = MainController.Instance!;
        controller.SetLevelName(name, visible: true);
        if (controller.LevelNameText is { } title)
        {
            title.Wraps = true;
            title.Style = Theme.Skin.OnDark(38);
        }
    }

    static void OnLevelLoaded(WordRegion board, GameLevel level, CategoryColor colour)
    {
        var seed = level.Word.Replace("|", "").ToUpperInvariant();
        foreach (var cell in board.Lines.FirstOrDefault(line => line.Answer == seed)?.Cells ?? [])
        {
            cell.SetNewBackgroundAndColor(colour.ColorValue);
            new SceneObject("Pack's colour", cell.Object) { SiblingIndex = 0 }.Fill()
                .Add(new Painting(PaintSeat, state: "pack's seat") { Tint = colour.ColorValue });
        }
    }

    /// <summary>
    /// Paints the pack's colour below a cell, so that the main word can be recognised before it is found.
    /// </summary>
    static void PaintSeat(SKCanvas canvas, Look look, SKRect box)
    {
        using var seat = Shapes.Rounded(box.Shrunk(box.Width * 0.07f), box.Width * look.Skin.Corners.Tile);
        canvas.Fill(seat, Gradient.Down(box, SKColors.White.Opacity(0.3f), SKColors.White.Opacity(0.5f)));
        canvas.Stroke(seat, SKColors.White, 3);
    }
}
