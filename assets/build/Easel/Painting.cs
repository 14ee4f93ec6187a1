namespace Glyphora.Easel;

/// <summary>Paints the distance, lets the cast step in, and paints what stands in front of it.</summary>
delegate void Place(Scene scene, Action cast);

/// <summary>A place in a season and a light, and who is there. Its name seeds all that is left to chance.</summary>
sealed record Painting(string Name, Place Place, Season Season, Hour Hour, Action<Scene> Cast)
{
    /// <param name="figures">The folder with the package's drawings.</param>
    public SKImage Paint(string figures, bool square = false, float scale = 1)
    {
        var seed = Name.Aggregate(17, (sum, letter) => (sum * 31 + letter) % 1000003);
        using var cast = new Figures(figures);
        using var scene = new Scene(cast, new(Season, Hour), seed, square, scale);
        Place(scene, () => Cast(scene.At(distance: 0)));
        return scene.Finish();
    }
}

/// <param name="Across">5 or 6 pieces; there is one line more than that.</param>
/// <param name="Face">Where the hero looks out of the picture. The pieces around it are handed out last.</param>
sealed record Jigsaw(string Theme, int Across, SKPoint Face, Painting Painting)
{
    public int Lines => Across + 1;

    public int Pieces => Across * Lines;

    /// <summary>The four pieces that meet nearest to the face, counted from 1.</summary>
    public int[] Core
    {
        get
        {
            var right = Math.Clamp((int)MathF.Round(Face.X / Scene.Width * Across), 1, Across - 1);
            var below = Math.Clamp((int)MathF.Round(Face.Y / Scene.Bottom * Lines), 1, Lines - 1);
            var first = (below - 1) * Across + right;
            return [first, first + 1, first + Across, first + Across + 1];
        }
    }

    /// <summary>A piece is bare when it has hardly an edge in it. Seen small, the paper's grain is none.</summary>
    public int CountBarePieces(string file)
    {
        const int side = 40;
        using var whole = SKBitmap.Decode(file);
        using var small = whole.Resize(new SKImageInfo(Across * side, Lines * side), Scene.Smooth);
        return Enumerable.Range(0, Pieces)
            .Count(piece => Edges(piece % Across * side, piece / Across * side) < side / 2);

        int Edges(int left, int top) => Enumerable.Range(0, (side - 1) * (side - 1)).Count(i =>
        {
            var (x, y) = (left + i % (side - 1), top + i / (side - 1));
            var (a, b) = (small.GetPixel(x, y), small.GetPixel(x + 1, y + 1));
            return Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) > 30;
        });
    }
}
