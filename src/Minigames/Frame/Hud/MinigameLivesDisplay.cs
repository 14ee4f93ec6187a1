namespace Glyphora.Minigames;

/// <summary>A row of hearts. One that is lost shrinks until only its shadow is left.</summary>
public sealed class MinigameLivesDisplay(SceneObject place)
{
    public const string Heart = "fair-heart";
    public const float HeartSize = 72;

    const float Step = 78;

    readonly List<SceneObject> hearts = [];
    int shown;

    /// <summary>Shows how many lives are left. The first call decides how many hearts the row has.</summary>
    public void UpdateLivesDisplay(int currentHearts)
    {
        if (hearts.Count == 0)
            Init(currentHearts);

        foreach (var (index, heart) in hearts.Index())
        {
            var isOn = index < currentHearts;
            if (isOn == index < shown)
                continue;

            heart.StopTweens();
            heart.Grow(isOn ? 1 : 0, 0.3f, isOn ? Ease.OutBack : Ease.InBack);
        }

        shown = currentHearts;
    }

    public void Init(int count)
    {
        place.DestroyChildren();
        hearts.Clear();
        shown = count;
        for (var i = 0; i < count; i++)
        {
            var well = new SceneObject("Life", place) { X = (i - (count - 1) / 2f) * Step, Size = new(HeartSize) };
            well.Add(new Painting((canvas, look, box) =>
                look.Pictures.Show(canvas, Heart, new(box.MidX, box.MidY), box.Width, opacity: 0.22f), 8, "no heart"));
            var heart = new SceneObject("Heart", well).Fill();
            heart.Add(new Artwork { Name = Heart });
            hearts.Add(heart);
        }
    }
}
