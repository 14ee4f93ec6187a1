/*
 * Builds a looping sequence of three hopping apples whenever the component is enabled, and stops
 * and removes them when it is disabled, so that enabling it again starts from nothing.
 */
namespace Glyphora.Minigames.ImageQuiz;

/// <summary>Three apples that hop in turn while pictures are on their way.</summary>
public sealed class ImageQuizLoadingIndicator : Component
{
    const int Dots = 3;

    protected override void OnEnable()
    {
        var hops = Object.Sequence();
        for (var i = 0; i < Dots; i++)
        {
            // The offsets i - 1 put the apples at -130, 0 and 130, centred on the parent.
            var dot = new SceneObject("Dot", Object) { X = (i - (Dots - 1) / 2f) * 130, Size = new(110) };
            dot.Add(new Artwork { Name = "apple" });
            // A hop takes 0.25 seconds but the next starts after 0.2, so neighbours overlap
            // briefly.
            hops.Insert(i * 0.2f, dot.MoveY(25, 0.15f, Ease.OutQuad, from: 0))
                .Insert(i * 0.2f + 0.15f, dot.MoveY(0, 0.1f, Ease.InQuad, from: 25));
        }

        hops.Loop();
    }

    protected override void OnDisable()
    {
        Object.StopTweens();
        Object.DestroyChildren();
    }
}
