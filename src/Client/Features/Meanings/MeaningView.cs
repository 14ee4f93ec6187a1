using Glyphora.Client.Painters;

namespace Glyphora.Client.Features.Meanings;

/// <summary>Shows a word in letter tiles, with its class and its meaning below.</summary>
public sealed class MeaningView : Component
{
    const double SecondsPerDot = 0.3;
    const int Dots = 3;

    WordTiles word = null!;
    Label category = null!, text = null!;
    double loadingSince;

    public bool IsLoading { get; private set; }

    /// <summary>The state of the view, for scripts.</summary>
    public string Status =>
        IsLoading ? "loading" : text.Text.StartsWith(DisplayWordDefinition.FailureMessage) ? "failed" : "loaded";

    /// <param name="textHeight">The height of the text; 0 for as much as it needs.</param>
    public static MeaningView Add(Flow flow, float textHeight = 0)
    {
        var view = flow.Place.Add<MeaningView>();
        view.word = flow.Put("Word", 660, WordTiles.Height).Add<WordTiles>();
        view.category = Write(flow.Put("Class", 0, 30), Theme.Skin.Note with { IsItalic = true });
        view.text = Write(flow.Put("Meaning", 0, textHeight), Theme.Skin.Body);
        return view;

        static Label Write(SceneObject place, TextStyle style) => place.Add(new Label("", style) { HasTags = false });
    }

    public void Show(string tiles, string wordClass, string meaning)
    {
        if (tiles != word.Text && word.IsWorking)
            word.Object.Grow(1, 0.3f, Ease.OutBack, from: 0.8f);
        word.Object.IsOn = category.Object.IsOn = tiles != "";
        IsLoading = false;
        word.Text = tiles;
        category.Text = wordClass;
        text.Text = meaning;
    }

    /// <summary>Shows moving dots in place of the meaning.</summary>
    public void ShowLoading(string tiles)
    {
        Show(tiles, "", " ");
        IsLoading = true;
        loadingSince = Stage.Clock.RealNow;
    }

    protected override void OnUpdate()
    {
        if (!IsLoading)
            return;

        var dots = (int)((Stage.Clock.RealNow - loadingSince) / SecondsPerDot) % (Dots + 1);
        text.Text = dots == 0 ? " " : string.Concat(Enumerable.Repeat(" . ", dots));
    }
}
